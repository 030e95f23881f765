/*
 * Draws the header of the express shop: a background picture, a left button, a logo or title, and
 * an item on the right. The left button and the title are created once and then placed in one of
 * two arrangements, depending on centerTitle. Taps go to NavigationService or askToLeaveExpress,
 * so callers pass no handlers for them. The height for the home page is a separate function, which
 * the header itself doesn't apply.
 */
import type { ReactElement, ReactNode } from 'react';
import { StatusBar, StyleSheet, Text, useWindowDimensions, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CustomTouchableOpacity } from '@/components/kit/CustomTouchableOpacity';
import { Image } from '@/components/kit/image';
import { font, textStyles } from '@/components/theme';
import { useDuoLayoutEnabled } from '@/components/theme/DuoLayoutHooks';
import { contentWidthBetweenInsets } from '@/components/theme/HorizontalInsets';
import { getDuoHeaderTopGap } from '@/components/theme/ResponsiveLayout';
import { I18n, inLanguage } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';
import { HeaderBackground } from './HeaderBackground';
import { askToLeaveExpress } from './leaveExpress';

export const EXPRESS_HEADER_PHONE_HEIGHT = 140;
/**
 * The same share as the '17%' returned below for narrow windows; change both together.
 */
const HEIGHT_SHARE = 0.17;
/**
 * From this width on the result is a number: a window 820 wide and 1180 high would get 200.6 and
 * is held to 140, while a height of 600 gives 102. Narrower windows get a percentage, which needs
 * a parent with a known height.
 */
const WIDE_WINDOW = 744;

/** A share of the window's height, limited on tablets to the height on a phone. */
export const expressHomeHeaderHeight = (width: number, height: number) =>
  width >= WIDE_WINDOW ? Math.min(height * HEIGHT_SHARE, EXPRESS_HEADER_PHONE_HEIGHT) : '17%';

/**
 * A rightItem of null or undefined brings the search button, since ?? replaces both. Pass false to
 * leave that side empty.
 */
interface Props {
  style?: StyleProp<ViewStyle>;
  /** Shows a back button instead of the one that leaves the express shop. */
  backBtn?: boolean;
  /** Replaces the logo; an empty string leaves its space empty. */
  titleComponent?: string | ReactElement;
  /**
   * If true, button, title and right item are spread over the row separately, so the title is
   * exactly in the middle only if both sides are equally wide. Otherwise button and title form one
   * group that takes the free width.
   */
  centerTitle?: boolean;
  /** Replaces the search button. */
  rightItem?: ReactNode;
}

/**
 * backBtn decides the test id, the spoken label, the action and the icon, which have to stay in
 * step.
 */
const LeftButton = ({ backBtn }: Pick<Props, 'backBtn'>) => (
  <CustomTouchableOpacity
    {...testID(
      backBtn
        ? TestIds.deliveryExpressModeButtonHeaderDialogBackSearch
        : TestIds.deliveryExpressModeButtonHeaderDialogCloseSearch,
    )}
    {...accessibleSettings(I18n.t(backBtn ? 'accessibility_go_back_button' : 'express.leave'))}
    hitSlop={20}
    onPress={backBtn ? () => NavigationService.goBack() : askToLeaveExpress}
    style={styles.left}
  >
    <Image source={backBtn ? Images.arrow_left : Images.close} style={styles.icon} />
  </CustomTouchableOpacity>
);

function Title({ titleComponent }: Pick<Props, 'titleComponent'>) {
  // Tests for undefined and not for any falsy value, because '' must reach the text below instead
  // of bringing back the logo.
  if (titleComponent === undefined)
    return (
      <Image
        accessibilityLabel={I18n.t('mybag_express_delivery_label')}
        source={inLanguage({ en: Images.logo_express_en, zt: Images.logo_express_zh })}
        style={[styles.logo, inLanguage({ en: styles.logoEn, zt: styles.logoZh })]}
      />
    );
  if (typeof titleComponent !== 'string') return titleComponent;
  // An empty title gets no heading role, so that screen readers don't meet a heading without
  // words.
  return (
    <Text role={titleComponent ? 'heading' : undefined} numberOfLines={1} allowFontScaling={false} style={styles.title}>
      {titleComponent}
    </Text>
  );
}

/** The yellow header of the express shop's pages. */
export function ExpressModeHeader({ style, backBtn, titleComponent, centerTitle = false, rightItem }: Props) {
  const insets = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  const isDuo = useDuoLayoutEnabled();
  const left = <LeftButton backBtn={backBtn} />;
  const title = <Title titleComponent={titleComponent} />;
  // The caller's style comes last and can override the padding and width set here. The width limit
  // applies only in the duo layout; React Native ignores the false that is left otherwise.
  return (
    <View
      style={[
        styles.header,
        { paddingTop: insets.top + getDuoHeaderTopGap(isDuo, insets) },
        isDuo && { maxWidth: contentWidthBetweenInsets(width, insets) },
        style,
      ]}
    >
      <StatusBar barStyle="dark-content" />
      <HeaderBackground type="express" style={styles.ground} />
      <View style={styles.row}>
        {centerTitle ? (
          <>
            {left}
            {title}
          </>
        ) : (
          <View style={styles.start}>
            {left}
            {title}
          </View>
        )}
        {rightItem ?? (
          <CustomTouchableOpacity
            {...testID(TestIds.deliveryExpressModeButtonHeaderDialogConfirmSearch)}
            {...accessibleSettings(I18n.t('accessibility_search_button'))}
            onPress={() => NavigationService.navigate('ExpressSearchScreen')}
          >
            <Image source={Images.search} style={styles.search} />
          </CustomTouchableOpacity>
        )}
      </View>
    </View>
  );
}

/**
 * The title may shrink, so a long one is cut off at one line instead of pushing the right item
 * out.
 */
const styles = StyleSheet.create({
  header: { alignSelf: 'stretch', width: '100%' },
  ground: { height: '100%' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    paddingBottom: 4.5,
  },
  start: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  // The empty left part of the Chinese logo overlaps the button, and would take its taps.
  left: { zIndex: 1 },
  icon: { width: 24, height: 24 },
  logo: { width: 220, height: 45 },
  logoEn: { marginLeft: 8 },
  logoZh: { marginLeft: -30 },
  title: { ...textStyles.title, ...font('Roboto-Medium'), flexShrink: 1, marginHorizontal: 12 },
  search: { width: 44, height: 44 },
});
