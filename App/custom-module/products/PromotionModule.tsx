/*
 * Shows one row of products below a header, for several kinds of module that differ in where their
 * products come from. `useProductTabs` decides when to load and calls `loadProducts`, which picks
 * the source from the component ID, the mode and the tab's link. Tabs with tags may depend on a
 * component of the CMS page that arrives later, so an effect compares its codes with those last
 * used and reloads if they differ. The header and the row then follow the tab and products that
 * the hook returns.
 */
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { ProductRow } from '@/components/product/row/ProductRow';
import type { ShowProducts } from '@/components/product/row/useLatestLoad';
import AppStore from '@/store/AppStore';
import { isExpressNow } from '@/store/cart/selectors';
import GoodsActions from '@/store/product/slice';
import { APP_ROZORAVO_PLPOC, getLocalized } from '@/utils/home/moduleConfig';
import { SortType } from '@/utils/listing/SortType';
import type { CustomModuleProps } from '../props';
import { carouselBox, CarouselHeader } from './CarouselHeader';
import { parseCodeList, useLinkedComponents } from './linkedComponents';
import { searchCategory, type Subcategory } from './searchCategory';
import { BUY_IT_AGAIN_PATH, loadedProductsOf, searchProducts, showBuyItAgain } from './sources';
import { useProductTabs } from './useProductTabs';
import { useReportListView } from './useReportListView';

const CARD = { width: 138, minHeight: 298, imageSize: 122 };

/** Products in one row below a title or a banner, which may have tabs. */
export function PromotionModule(props: CustomModuleProps) {
  const { config, lang, isFromHomePage, isFocus = false, isViewable = false, categoryCode = '' } = props;
  const { componentId, mode, itemList, subCategories = [] } = config;
  const isCategory = componentId === 'productTitleWithTagsBGModule';
  const hasTags = componentId === 'haggleModule' && mode === 'ProductTitleWithTags';
  const linked = useLinkedComponents(props);
  const [hasRanks, setHasRanks] = useState(false);
  // A module without tabs, or an index outside them such as -1, uses the link of the module
  // itself.
  const linkOf = (index: number) => getLocalized((itemList[index] ?? config).targetConfigV2, lang);
  const isBoughtBefore = (index: number) => linkOf(index)?.path === BUY_IT_AGAIN_PATH;

  // Text can be compared by value, whereas each refresh of the page brings new objects. Product
  // codes '12,13' without category codes give '["12,13",null]', and no component gives '[]'.
  const linkedCodes = JSON.stringify(linked[0] ? [linked[0].productCodes, linked[0].categoryCodes] : []);
  /** The linked component's codes for which products were last loaded. Undefined if the tab does not need them. */
  const loadedCodes = useRef<string>(undefined);

  /** Loads the tab's own category, or else the products that the linked component names. */
  function loadTags(index: number, show: ShowProducts) {
    const [category] = itemList[index]?.categoryCodes ?? [];
    // A tab with its own category does not depend on the linked component, so later changes of
    // that component must not reload it.
    loadedCodes.current = undefined;
    if (category) {
      const request = { currentPage: 0, categoryCode: category, ignoreSort: true, filterOOS: true };
      AppStore.dispatch(GoodsActions.getGoodsList(request, (found = []) => show(found)));
      return;
    }
    // Noted before the check below. If the component is not there yet, '[]' is remembered, and its
    // arrival then counts as a change and starts the search.
    loadedCodes.current = linkedCodes;
    // The page may still be loading.
    if (!linked[0]) return;
    // The value may be an array or a string; '12,13' becomes ['12', '13'].
    const productCodes = parseCodeList(linked[0].productCodes);
    const categoryCodes = parseCodeList(linked[0].categoryCodes);
    // Popularity is asked for only on the home page and only when categories are named.
    const sort = isFromHomePage && categoryCodes.length ? SortType.Popularity : undefined;
    // After a failure, a refresh of the page repeats the search.
    const onFailure = () => {
      loadedCodes.current = '';
    };
    searchProducts({ productCodes, categoryCodes }, show, { sort, onFailure });
  }
  // Category modules go their own way first. For the others, products in the store win unless the
  // load must be fresh. After that only `haggleModule` has further sources, and whatever matches
  // none of them gets an empty list, so that the row stops waiting.
  function loadProducts(index: number, show: ShowProducts, isFresh: boolean) {
    if (isCategory) {
      // Tab -1 has no subcategory, so the first item is searched, or the module's own config if
      // there are no items.
      void searchCategory(
        config.categoryCode,
        subCategories[index] ?? (itemList[0] as Subcategory | undefined) ?? config,
        show,
      );
      return;
    }
    const link = linkOf(index);
    if (link?.name === APP_ROZORAVO_PLPOC && itemList[index]?.ranking) setHasRanks(true);
    const loadedProducts = isFresh ? undefined : loadedProductsOf(link?.id);
    if (loadedProducts) show(loadedProducts);
    else if (componentId !== 'haggleModule') show([]);
    else if (link?.path === BUY_IT_AGAIN_PATH) void showBuyItAgain(show);
    else if (mode === 'ProductCarouselWithBanner') {
      const isNamed = Boolean(config.productCodes?.length || config.categoryCodes?.length);
      searchProducts(config, show, { sort: isFromHomePage && isNamed ? SortType.Popularity : undefined });
    } else if (hasTags) loadTags(index, show);
    else show([]);
  }
  // Category modules start at -1, which means that no pill is selected yet. Loading is held back
  // while the express selector is true.
  const { tab, selectTab, shown, isLogin, reload } = useProductTabs(props, {
    firstTab: isCategory ? -1 : 0,
    mayLoad: !useSelector(isExpressNow),
    followsLogin: itemList.length > 0,
    load: loadProducts,
    isPersonal: isBoughtBefore,
  });
  // An effect event sees the codes and `reload` of the latest render, so the effect below need not
  // run again when those change.
  const handleJoin = useEffectEvent(() => {
    // After a refresh of the page, the component may name other products.
    if (loadedCodes.current !== undefined && loadedCodes.current !== linkedCodes) reload();
  });
  // Runs when the linked components change, not on each render. An empty list is ignored, so
  // products stay while the page has no such component.
  useEffect(() => {
    if (linked.length) handleJoin();
  }, [linked]);

  const link = config.targetConfigV2;
  // The first text that is not empty names the list in analytics, with English before the
  // shopper's language.
  const section = link?.en?.label || link?.[lang]?.label || config.title?.en || '';
  const categoryName = props.categoryNameEn ?? props.titleEn ?? '';
  const list = useMemo(
    () => FAEventLogger.getGeneralItemListData('homepage', { categoryCode, categoryName, section }),
    [categoryCode, categoryName, section],
  );
  // Counts as a view only when the screen has focus and the row itself is in sight.
  useReportListView(shown.products, list, isFocus && isViewable);

  if (isBoughtBefore(0) && (!isLogin || shown.products === null)) return null;
  // The row is keyed by the tab, so another tab mounts a new row that starts at its first card
  // instead of keeping the old scroll position.
  return (
    <View style={carouselBox}>
      <CarouselHeader
        config={config}
        lang={lang}
        pills={isCategory ? subCategories : itemList}
        active={tab}
        onSelect={selectTab}
        linked={hasTags ? linked : []}
        fallbackTitle={linked[0]?.title}
        listing={FAEventLogger.getHomePagePlpNavigationParams({ categoryCode, categoryName, section })}
      />
      <ProductRow
        key={tab}
        shown={shown}
        hasRanks={hasRanks}
        componentId={componentId}
        itemListData={list}
        isFromHomePage={isFromHomePage}
        card={CARD}
      />
    </View>
  );
}
