import { useEffect, useMemo, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { SkeletonBlocks } from '@/components/loading/SkeletonBlocks';
import { PromotionGoodsCard } from '@/components/product/PromotionGoodsCard';
import { HorizontalGoodsList } from '@/components/product/row/HorizontalGoodsList';
import { font, palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { ModuleItem } from '@/services/home/records';
import type { Product } from '@/services/product/records';
import { useRetryKey } from '@/store/base/useRetryKey';
import type { RootState } from '@/store/reducers';
import { runWhenIdle } from '@/utils/home/runWhenIdle';
import { TestIds, testID } from '@/utils/testIds';
import dealPickedEmpty from '../images/dealsEmpty.svg';
import dealPickedTitle from '../images/dealsTitle.svg';
import type { CustomModuleProps } from '../props';
import { getDealsPickedDeliveryParams, carouselLimitOf, loadDealsPickedProducts } from './dealsPicked';

type Title = string | Readonly<Record<string, string | undefined>> | undefined;
const titleIn = (title: Title, lang: string, fallback = '') =>
  (typeof title === 'string' ? title : title?.[lang] || title?.en) || fallback;

interface DealsPickedTab extends Omit<ModuleItem, 'title'> {
  uid: string;
  title: string;
  titleEn: string;
}
/** Items that an editor has left empty are not tabs. */
const isTab = ({ title, categoryLevel, solrQuery, productCodes }: ModuleItem) =>
  Boolean(title || categoryLevel || solrQuery || productCodes?.length);
function tabOf(item: ModuleItem, index: number, lang: string): DealsPickedTab {
  const kind = item.categoryLevel === undefined ? '' : String(item.categoryLevel);
  return {
    ...item,
    uid: `deals-picked-${item.uid || kind || 'tab'}-${index}`,
    title: titleIn(item.title as Title, lang, kind),
    titleEn: titleIn(item.title as Title, 'en', kind),
  };
}

type Results = Readonly<Record<string, readonly Product[] | undefined>>;

/** The products of each tab. A tab that was left while it was loading is loaded again on the next visit. */
function useDeals(tab: DealsPickedTab | undefined, lang: string) {
  const { stockDeliveryMode, storeNumber } = useSelector(
    ({ cart }: RootState) => getDealsPickedDeliveryParams(cart.currentCart),
    shallowEqual,
  );
  // For a home delivery, the search adds the district itself.
  const district = useSelector(({ cart }: RootState) => cart.currentCart.selectedDistrict);
  const [results, setResults] = useState<Results>({});
  const key = `${tab?.uid}:${stockDeliveryMode}:${storeNumber ?? district ?? ''}:${lang}`;
  const products = results[key];
  const isMissing = products === undefined;
  useEffect(() => {
    if (!tab || !isMissing) return undefined;
    let isWanted = true;
    const handleResult = (found: readonly Product[]) => {
      if (isWanted) setResults((previous) => ({ ...previous, [key]: found }));
    };
    loadDealsPickedProducts(tab, { stockDeliveryMode, storeNumber }).then(handleResult, () => handleResult([]));
    return () => {
      isWanted = false;
    };
  }, [tab, key, isMissing, stockDeliveryMode, storeNumber]);
  /** Loads the empty tabs again, because some of them may have failed. */
  const retry = () => setResults((all) => Object.fromEntries(Object.entries(all).filter(([, found]) => found?.length)));
  const retryKey = useRetryKey();
  const [lastRetryKey, setLastRetryKey] = useState(retryKey);
  if (lastRetryKey !== retryKey) {
    setLastRetryKey(retryKey);
    retry();
  }
  return { key, products, retry };
}

const ProductSeparator = () => <View style={{ width: 10 }} />;

const ProductListSkeleton = () => (
  <SkeletonBlocks
    count={4}
    containerStyle={styles.waiting}
    blockStyle={styles.block}
    itemsStyles={[styles.barPicture, styles.barTag, styles.barName, styles.barUnit, styles.barUnit, styles.barPrice]}
  />
);

export function DealsPickedSection(props: CustomModuleProps) {
  const { config, lang, isViewable = false, categoryCode = '' } = props;
  const categoryName = props.categoryNameEn || props.titleEn || '';
  const tabs = useMemo(
    () => config.itemList.filter(isTab).map((item, index) => tabOf(item, index, lang)),
    [config.itemList, lang],
  );
  const [chosen, setChosen] = useState(0);
  const active = chosen < tabs.length ? chosen : 0;
  const tab = tabs[active];
  const { key, products, retry } = useDeals(tab, lang);

  const section = tab?.titleEn || tab?.title || '';
  const list = useMemo(
    () => FAEventLogger.getGeneralItemListData('homepage_dealsPickedForYou', { categoryCode, categoryName, section }),
    [categoryCode, categoryName, section],
  );
  // Once the module has been visible, each further tab is reported as soon as it is selected.
  const reported = useRef(new Set<string>());
  useEffect(() => {
    const { current: reportedIds } = reported;
    if (!products?.length || reportedIds.has(key) || (!isViewable && reportedIds.size === 0)) return undefined;
    return runWhenIdle(() => {
      reportedIds.add(key);
      const { item_list_id, item_list_name } = list;
      FAEventLogger.sendGeneralViewItemListEventLog({ item_list_id, item_list_name, products });
    });
  }, [isViewable, key, products, list]);

  if (!tab) return null;
  const choose = (index: number) => {
    if (index !== active) setChosen(index);
    else retry();
  };
  const { chosenDeal, deals } = featureColors.tiles;
  return (
    <View style={styles.module}>
      <GradientBackground colors={deals} start={{ x: 0, y: 0.5 }} end={{ x: 1, y: 0.5 }} style={styles.card}>
        <Text numberOfLines={1} style={styles.title}>
          {titleIn(config.banner?.title as Title, lang)}
        </Text>
        <View style={styles.content}>
          <ScrollView
            horizontal
            showsHorizontalScrollIndicator={false}
            role="tablist"
            contentContainerStyle={styles.tabs}
          >
            {tabs.map(({ uid, title }, index) => (
              <Touchable
                {...testID(TestIds.btnHomeComponentsDealspickedsectionPressable1)}
                key={uid}
                role="tab"
                aria-selected={index === active}
                visibleSize={34}
                onPress={() => choose(index)}
                style={[styles.tab, index === active && { borderColor: chosenDeal, backgroundColor: chosenDeal }]}
              >
                <Text style={[styles.label, index === active && styles.chosen]}>{title}</Text>
              </Touchable>
            ))}
          </ScrollView>
          {!products && <ProductListSkeleton />}
          {products?.length === 0 && (
            <View style={styles.empty}>
              <Image source={dealPickedEmpty} style={styles.emptyPicture} />
              <Text style={styles.emptyText}>{I18n.t('customModule.dealsPickedEmpty')}</Text>
            </View>
          )}
          {!!products?.length && (
            <HorizontalGoodsList
              key={key}
              data={products.slice(0, carouselLimitOf(tab))}
              ItemSeparatorComponent={ProductSeparator}
              contentContainerStyle={styles.products}
              renderItem={({ item, index }) => (
                <PromotionGoodsCard
                  data={item}
                  index={index}
                  componentId="dealsPickedForYouModule"
                  itemListData={list}
                  showHeart={false}
                  isHideMark
                  stretchHeight
                  hideCcsDeliveryMethodTags
                  imageStyle={styles.picture}
                  containerStyle={styles.product}
                />
              )}
            />
          )}
        </View>
      </GradientBackground>
      <Image source={dealPickedTitle} style={styles.ornament} />
    </View>
  );
}

/** Deals in tabs, which the shop's staff have chosen. */
export default function DealsPickedModule(props: CustomModuleProps) {
  return props.buConfig?.HOMEPAGE?.DISPLAY_DEAL_PICKED_FOR_YOU !== false && <DealsPickedSection {...props} />;
}

/** The row's fixed height, so that the page doesn't move when products arrive. */
const ROW = 266;
const bar = { marginBottom: 8, borderRadius: 6 };
const styles = StyleSheet.create({
  module: { marginLeft: 10, marginBottom: 8, paddingTop: 8 },
  card: { borderTopLeftRadius: 12, borderBottomLeftRadius: 12 },
  title: {
    ...textStyles.subheading,
    ...font('Roboto-Bold'),
    height: 40,
    lineHeight: 40,
    paddingLeft: 75,
    paddingRight: 10,
  },
  ornament: { position: 'absolute', top: 0, left: 0, width: 65, height: 50, pointerEvents: 'none' },
  content: { paddingBottom: 12, borderTopLeftRadius: 12, borderBottomLeftRadius: 12, backgroundColor: palette.card },
  tabs: { gap: 8, padding: 12 },
  tab: {
    height: 34,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 17,
  },
  label: textStyles.tab,
  chosen: { ...font('Roboto-Bold'), color: featureColors.tiles.onChosenDeal },
  products: { minHeight: ROW, paddingHorizontal: 12 },
  product: { width: 105 },
  picture: { width: 92, height: 92 },
  waiting: { height: ROW, flexDirection: 'row', gap: 10, overflow: 'hidden', paddingHorizontal: 12 },
  block: { width: 105 },
  barPicture: { ...bar, height: 92 },
  barTag: { ...bar, width: '40%', height: 14 },
  barName: { ...bar, height: 32 },
  barUnit: { ...bar, width: '60%', height: 12 },
  barPrice: { ...bar, width: '50%', height: 20 },
  empty: { height: ROW, alignItems: 'center', justifyContent: 'center' },
  emptyPicture: { width: 305, height: 250 },
  emptyText: { ...textStyles.body, position: 'absolute', bottom: 22, paddingHorizontal: 24, textAlign: 'center' },
});
