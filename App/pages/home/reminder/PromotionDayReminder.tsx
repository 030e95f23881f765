import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { css, cubicBezier } from 'react-native-reanimated';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { ArrowForWard } from '@/components/icons';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { HorizontalMarquee } from '@/components/kit/HorizontalMarquee';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, featureColors, textStyles } from '@/components/theme';
import { Images } from '@/images';
import { handleFullScreenAdLink, handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { CmsPage } from '@/services/product/pageRecords';
import AppStore from '@/store/AppStore';
import VopActions from '@/store/bank-offers/slice';
import type { RootState } from '@/store/reducers';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';
import {
  CARD_OFFER_DAY,
  findPromotionDayReminder,
  LOYALTY_DAY,
  parsePromotionDayReminderContent,
  resolvePromotionDayReminderUrl,
} from './findReminder';

const days = featureColors.promotionDays;
const gold = { ...days.gold, ink: palette.text, fadeWidth: 16 };
/** The colours of each day. `kind` is its name in analytics. */
const themes = {
  cardOffer: {
    kind: 'hsbc',
    ...days.cardOffer,
    ink: palette.onDark,
    badgeInk: palette.onDark,
    fadeWidth: 20,
    icon: Images.promotionDayHsbcIcon,
  },
  loyalty: {
    kind: 'member',
    ...days.loyalty,
    ink: palette.text,
    badgeInk: palette.text,
    fadeWidth: 20,
    icon: Images.promotionDayCfIcon,
  },
  diamond: {
    ...gold,
    kind: 'diamond',
    badge: days.diamondBadge,
    badgeInk: palette.onDark,
    icon: Images.promotionDayDiamondIcon,
  },
  vip: { ...gold, kind: 'vip', badge: days.vipBadge, badgeInk: palette.text, icon: Images.promotionDayVipIcon },
};
/** The opaque end of the gradient with which the message fades into the background. */
const toOpaque = (fade: string) => fade.replace(/0\)$/, '1)');

function themeOf(uid: string | undefined, groups: readonly string[]) {
  if (uid === CARD_OFFER_DAY) return themes.cardOffer;
  if (uid === LOYALTY_DAY) return themes.loyalty;
  return groups.some((group) => group.toLowerCase() === 'diamond') ? themes.diamond : themes.vip;
}

interface Props {
  /** Distance of the reminder from the bottom of the page. */
  bottomOffset?: number;
  /** How far its background extends below it, behind the tab bar's rounded corners. */
  tabBarOverlap?: number;
  avoidBottomLeftCorner?: boolean;
  cmsResponse?: CmsPage;
  isScrolling?: boolean;
  userGroupUids?: readonly string[];
}

const NO_GROUPS: readonly string[] = [];
const ROW = 40;
const LEFT = { x: 0, y: 0 };
const RIGHT = { x: 1, y: 0 };

/** Reminds eligible shoppers that today is a promotion day. */
export function PromotionDayReminder({
  bottomOffset = 0,
  tabBarOverlap = 36,
  avoidBottomLeftCorner = false,
  cmsResponse,
  isScrolling = false,
  userGroupUids = NO_GROUPS,
}: Props) {
  const bankOffer = useSelector(({ customModuleStore }: RootState) => customModuleStore.myaccBannerAd?.ladingTarget);
  const reminder = useMemo(() => findPromotionDayReminder(cmsResponse, userGroupUids), [cmsResponse, userGroupUids]);
  const content = useMemo(() => parsePromotionDayReminderContent(reminder?.content), [reminder]);
  if (!reminder || !content.message) return null;

  const { kind, ground, ink, badge, badgeInk, fade, fadeWidth, icon } = themeOf(reminder.uid, userGroupUids);
  const title = content.title || reminder.title || '';
  const isCardOffer = reminder.uid === CARD_OFFER_DAY;
  const target = isCardOffer ? bankOffer : resolvePromotionDayReminderUrl(reminder.url);
  const openPromotion = () => {
    FAEventLogger.sendBannerPromotionDayLog(kind);
    if (isCardOffer) {
      AppStore.dispatch(VopActions.setVopComeFrom({ page: 'Tab' }));
      handleFullScreenAdLink(target);
    } else handleModuleLink({ params: { contentType: 'INAPPURL', value: target } });
  };

  const height = ROW + tabBarOverlap;
  return (
    <Animated.View
      style={[
        animatedStyles.bar,
        { bottom: bottomOffset - tabBarOverlap, height },
        isScrolling && [styles.away, { transform: [{ translateY: height }] }],
      ]}
    >
      <Touchable
        {...testID(TestIds.btnPromotionDayReminder)}
        {...accessibleSettings(`${title} ${content.message}`.trim())}
        disabled={!target}
        onPress={openPromotion}
        style={styles.fill}
      >
        <GradientBackground colors={ground} start={LEFT} end={RIGHT} style={styles.fill}>
          <View style={[styles.row, avoidBottomLeftCorner && styles.beside]}>
            {!!title && (
              <View style={[styles.badge, { backgroundColor: badge }]}>
                <Image source={icon} style={styles.icon} />
                <Text numberOfLines={1} style={[styles.title, { color: badgeInk }]}>
                  {title}
                </Text>
              </View>
            )}
            <View style={styles.message}>
              <HorizontalMarquee
                isPaused={isScrolling}
                edge={
                  <GradientBackground
                    colors={[fade, toOpaque(fade)]}
                    locations={[0, 0.6]}
                    start={LEFT}
                    end={RIGHT}
                    style={[styles.fade, { width: fadeWidth }]}
                  />
                }
              >
                <Text numberOfLines={1} style={[styles.text, { color: ink }]}>
                  {content.descriptionParts.length
                    ? content.descriptionParts.map(({ isStrong, text }, part) => (
                        <Text key={part} style={isStrong && styles.strong}>
                          {text}
                        </Text>
                      ))
                    : content.message}
                </Text>
              </HorizontalMarquee>
            </View>
            <View style={styles.arrow}>
              <ArrowForWard color={palette.text} type="min" />
            </View>
          </View>
        </GradientBackground>
      </Touchable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  away: { opacity: 0, pointerEvents: 'none' },
  row: { flexDirection: 'row', alignItems: 'center', height: ROW, paddingHorizontal: 8 },
  beside: { paddingLeft: 24 },
  badge: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 24, paddingHorizontal: 6, borderRadius: 6 },
  icon: { width: 16, height: 16 },
  title: { ...textStyles.label, ...font('Roboto-Bold') },
  message: { flex: 1, flexDirection: 'row', height: 24, marginLeft: 8 },
  text: textStyles.body,
  strong: font('Roboto-Bold'),
  fade: { position: 'absolute', top: 0, right: 0, bottom: 0, pointerEvents: 'none' },
  arrow: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    marginLeft: 8,
    borderRadius: 3.8,
    backgroundColor: palette.card,
  },
});
const animatedStyles = css.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: 10,
    elevation: 4,
    overflow: 'hidden',
    borderTopLeftRadius: 14,
    borderTopRightRadius: 14,
    transitionProperty: ['opacity', 'transform'],
    transitionDuration: 250,
    transitionTimingFunction: cubicBezier(0.65, 0, 0.35, 1),
  },
});
