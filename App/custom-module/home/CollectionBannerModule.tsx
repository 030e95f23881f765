/*
 * Draws a horizontally scrolling row of small banners, each with its title over the image. The row
 * drops the items that itemsWithImages does not return for the language, then gives each remaining
 * banner its index and the shared config. A tap looks up the banner's target in the current
 * language, reports it to two analytics services and then passes it to the handler in the config.
 * The reporting function and the banner are exported, so they can be used outside this row as
 * well.
 */
import { memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { ImageBackground } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import type { ModuleItem } from '@/services/home/records';
import { getLocalized } from '@/utils/home/moduleConfig';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';
import type { CustomModuleProps } from '../props';
import { Caption } from './Caption';
import { CollectionBannerStyles } from './CollectionBannerStyles';
import { itemsWithImages, localizedImage } from './ImgItem';

/**
 * The tap report needs the config as well as the language, because the ids of the component are
 * taken from it.
 */
export type BannerRow = Pick<CustomModuleProps, 'config' | 'lang'>;

/** Reports a tap on a small banner to analytics. */
export function reportSmallBannerTap(
  { uri, targetConfigV2 }: ModuleItem,
  index: number,
  { config, lang }: BannerRow,
  slotPosition = 'collectionbanner',
) {
  // A banner may have no target in this language. The defaults then turn all its parameters into
  // empty strings, so the report can still be built.
  const target = getLocalized(targetConfigV2, lang);
  const { label = '', value = '', startDate = '', endDate = '' } = target?.params ?? {};
  const data = FAEventLogger.getGeneralItemListData('promotionBanner', {
    promotionName: label,
    startDate,
    endDate,
    pageType: 'homepage',
    slotPosition,
    bannerPosition: index,
  });
  // The prepared data comes first and the banner's own parameters fill the gaps. Because of the ||
  // operator, an empty string counts as a gap too.
  FAEventLogger.sendSelectPromotionEventLog({
    promoId: data.promotion_id || value,
    promoName: data.promotion_name || label,
    creative_slot: data.creative_slot,
    creative_name: data.creative_name || label,
  });
  // This service gets the raw target value as the path and the image of the current language as
  // the creative, independent of the data prepared above.
  NexoClient.postNexoClickBannerEvent({
    targetPath: value,
    componentId: config.selectedUid ?? '',
    componentType: config.componentId,
    bannerId: target?.id,
    title: target?.label,
    creative: getLocalized(uri, lang),
  });
}

/** A small banner with its title over the image. */
export function CollectionBanner({ item, index, lang, config }: BannerRow & { item: ModuleItem; index: number }) {
  // A banner without a target value is only a picture: a tap neither reports nor opens anything.
  // The report is sent before the handler runs, as that may leave the page.
  const openBanner = () => {
    const target = getLocalized(item.targetConfigV2, lang);
    if (!target?.params?.value) return;
    reportSmallBannerTap(item, index, { config, lang });
    config.handle(target);
  };
  // Missing texts are dropped before joining, so no stray comma is read out. The title "Sale" with
  // the alternative text "Fresh fruit" gives "Sale, Fresh fruit", and without a title just "Fresh
  // fruit".
  const label = [item.title, item.altText]
    .map((text) => getLocalized(text, lang))
    .filter(Boolean)
    .join(', ');
  return (
    <Touchable
      {...testID(TestIds.viewCollectionBanner)}
      {...accessibleSettings(label)}
      onPress={openBanner}
      style={styles.button}
    >
      <ImageBackground source={{ uri: localizedImage(lang, item.uri) }} style={styles.tile} imageStyle={styles.picture}>
        <Caption>{getLocalized(item.title, lang)}</Caption>
      </ImageBackground>
    </Touchable>
  );
}

/** Banners are identified by their links. */
export const isSameBannerRow = (before: BannerRow, after: BannerRow) =>
  before.lang === after.lang &&
  before.config.itemList.every(({ targetConfig }) =>
    after.config.itemList.some((item) => item.targetConfig?.id === targetConfig?.id),
  );

/** A row of small banners. It does not re-render while all of its banners are still there. */
export const CollectionBannerModule = memo(
  ({ config, lang }: BannerRow) => (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={CollectionBannerStyles.content}
    >
      {itemsWithImages(config.itemList, lang).map((item, index) => (
        <View key={index} style={styles.place}>
          {index > 0 && <View style={CollectionBannerStyles.separator} />}
          <CollectionBanner item={item} index={index} lang={lang} config={config} />
        </View>
      ))}
    </ScrollView>
  ),
  isSameBannerRow,
);

/**
 * Two tiles need at least 10 + 138 + 8 + 138 + 10 = 304 with padding and separator. A wider row is
 * shared out through flexGrow, which has to be set on the place and on the button inside it, or
 * the tile would not grow along. A narrower one scrolls.
 */
const styles = StyleSheet.create({
  row: { marginBottom: 16 },
  // In a wide window, a few tiles fill the row.
  place: { flexGrow: 1, flexDirection: 'row' },
  button: { flexGrow: 1 },
  tile: { minWidth: 138, height: 130, overflow: 'hidden', borderRadius: 12 },
  picture: { borderRadius: 12 },
});
