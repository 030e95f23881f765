import { useEffect, useState } from 'react';
import { Platform, ScrollView, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { GRAB_COUPON_LANDING } from '@/analytics/events/FAEventNames';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { alertError } from '@/components/popup/alerts';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { I18n, inLanguage } from '@/i18n';
import { Images } from '@/images';
import type { ModuleLinkParams } from '@/navigation/links/DeepLinkRouter';
import { ifStillOnScreen, NavigationService } from '@/navigation/NavigationService';
import type { ModuleItem } from '@/services/home/records';
import { whenScreenLoaded } from '@/services/http/whenScreenLoaded';
import type { RootState } from '@/store/reducers';
import { getNavigationModuleBottomSheetData } from '@/utils/home/quickLinks';
import { TestIds, testID } from '@/utils/testIds';
import type { CustomModuleProps } from '../props';
import type { AllLinks } from './AllLinks';
import { isQuickLinkShown, localizedQuickLink } from './quickLink';
import { reportQuickLink } from './reportQuickLink';

/** Loaded separately, so that the home page does not wait for the code of bottom sheets. */
const loadSheet = () => import('./AllLinks');

const leadsToCoupons = ({ path, params }: ModuleLinkParams) =>
  path === 'GRABCOUPON' || params?.label?.replace(' ', '').toLowerCase().includes('grabcoupon') === true;

/** Icons with links to the shop's main pages, and a bottom sheet with all of them. */
export default function NavigationModule({ config, lang, categoryNameEn, titleEn }: CustomModuleProps) {
  const { itemList, handle } = config;
  const category = categoryNameEn ?? titleEn ?? '';
  const groups = useSelector(({ customModuleStore }: RootState) => customModuleStore.quickLinkGroupTypeList);
  const [Sheet, setSheet] = useState<typeof AllLinks>();
  const links = itemList.filter(isQuickLinkShown);

  useEffect(() => {
    // If this fails, opening the sheet tries again.
    whenScreenLoaded()
      .then(loadSheet)
      .catch(() => undefined);
  }, []);
  const openAll = () =>
    void loadSheet().then(
      ifStillOnScreen((module) => setSheet(() => module.AllLinks)),
      ifStillOnScreen(() => alertError({ content: I18n.t('screenFailed') })),
    );

  const openLink = (item: ModuleItem) => {
    const { label, target, name } = localizedQuickLink(item, lang);
    if (!target) return;
    reportQuickLink(label, target, category);
    if (leadsToCoupons(target)) {
      FAEventLogger.sendFAEventLog(GRAB_COUPON_LANDING, { eventLabel: 'HomepageIcon' });
      NavigationService.navigate('GrabCoupon');
      return;
    }
    if (name === 'HOMEEXPRESS') FAEventLogger.sendEnterExpressEventLog({ comeFrom: 'homepage quicklink' });
    handle(target.label ? { ...target, params: { ...target.params, title: target.label } } : target);
  };

  return (
    <View style={styles.module}>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={[styles.row, clearOfAll]}
        contentContainerStyle={styles.links}
      >
        {links.map((item, index) => {
          const { icon, label } = localizedQuickLink(item, lang);
          return (
            <Touchable
              key={index}
              {...testID(TestIds.btnHomeQuickLinks)}
              accessibilityLabel={label}
              onPress={() => openLink(item)}
              style={styles.link}
            >
              <Image source={{ uri: icon }} resizeMode="contain" style={styles.icon} />
              <Text numberOfLines={2} maxFontSizeMultiplier={1.2} style={styles.label}>
                {label}
              </Text>
            </Touchable>
          );
        })}
      </ScrollView>
      {links.length > 0 && (
        <Touchable accessibilityLabel={I18n.t('home$.navigationModuleViewAll')} onPress={openAll} style={styles.all}>
          <Image source={Images.all_quick_link} style={styles.allIcon} />
          <Text maxFontSizeMultiplier={1.2} style={styles.label}>
            {I18n.t('home$.navigationModuleViewAll')}
          </Text>
        </Touchable>
      )}
      {Sheet && (
        <Sheet
          onClosed={() => setSheet(undefined)}
          data={getNavigationModuleBottomSheetData(itemList, groups, inLanguage({ en: 'en', zt: 'zh_HK' }, lang))}
          lang={lang}
          categoryNameEn={category}
          handle={handle}
        />
      )}
    </View>
  );
}

const ALL = 60;
/** Keeps a focused link out from under the button that covers the end of the row. */
const clearOfAll = Platform.OS === 'web' && ({ scrollPaddingRight: ALL } as ViewStyle);
const styles = StyleSheet.create({
  module: { flexDirection: 'row', alignItems: 'center', marginBottom: 16 },
  row: { maxWidth: '90%' },
  // In a wide window, a few links fill the row.
  links: { flexGrow: 1, justifyContent: 'space-between', gap: 6, paddingLeft: 10, paddingRight: 35 },
  link: { width: 60, alignItems: 'center', gap: 4 },
  icon: { width: 42, height: 42 },
  label: { ...textStyles.caption, color: palette.text, textAlign: 'center' },
  all: {
    position: 'absolute',
    right: 0,
    width: ALL,
    height: 84,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderTopLeftRadius: 12,
    borderBottomLeftRadius: 12,
    backgroundColor: palette.card,
    boxShadow: `-2px 0 6px ${blackAlpha(0.12)}`,
  },
  allIcon: { width: 24, height: 24 },
});
