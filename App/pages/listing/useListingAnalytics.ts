import { useEffect, useMemo, useRef } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ItemListRef } from '@/analytics/events/records';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import type { ProductListingParams } from '@/navigation/params';
import type { Product, ProductSearchResult, SearchCategory } from '@/services/product/records';
import AppStore from '@/store/AppStore';

/** The path from the department down, with the first category of each level. */
function pathOf(node?: SearchCategory): readonly SearchCategory[] {
  return node ? [node, ...pathOf(node.subCategories?.[0])] : [];
}

const sourceOf = (level?: number) => (level === 1 ? 'listCategory' : 'subCategory');

/** The ID and name of the list in analytics. */
function listOf(params: ProductListingParams, response?: ProductSearchResult): ItemListRef {
  const { isRedemption, promotionTitle, categoryCode } = params;
  if (isRedemption)
    return FAEventLogger.getGeneralItemListData('promotionRedemptionPlp', {
      promotionName: promotionTitle ?? categoryCode,
    });
  const wholePath = pathOf(response?.productCategoryHierarchy?.subCategories?.[0]);
  // Only the menu passes the level. Links and URLs name just the category.
  const level = params.level ?? wholePath.findIndex(({ code }) => code === categoryCode);
  const path = level < 0 ? wholePath : wholePath.slice(0, level + 1);
  return FAEventLogger.getGeneralItemListData(sourceOf(level), {
    categoryCodes: path.map(({ code = '' }) => code.toLowerCase()),
    categoryNames: path.map(({ name = '' }) => name.toLowerCase()),
  });
}

/** The active filters: each facet with its values. */
function filterOf({ breadcrumbs = [] }: ProductSearchResult) {
  const filter: Record<string, string> = {};
  for (const { facetName = '', facetValueName = '' } of breadcrumbs)
    filter[facetName] = [filter[facetName], facetValueName].filter(Boolean).join(', ');
  return filter;
}

export type ListNamer = (response?: ProductSearchResult) => ItemListRef | undefined;
/** For lists that analytics do not know: their products are credited to their own categories. */
export const unnamed: ListNamer = () => undefined;

/** Reports each response as a search in the category that the shopper has opened. */
export function useCategorySearchReport(categoryCode: string, sortingType: string, response?: ProductSearchResult) {
  const shown = useRef({ categoryCode, sortingType });
  useEffect(() => {
    shown.current = { categoryCode, sortingType };
  });
  useEffect(() => {
    if (!response) return;
    const { data } = AppStore.getState().category.categoriesInfo ?? {};
    // Promotions have no category, and a category that has just been opened may still be loading.
    const { name = '', code = '', url = '' } = data?.code === shown.current.categoryCode ? data : {};
    NexoClient.postNexoOnlineSearch({
      type: 'categorySearch',
      keyword: '',
      autoSuggestionHit: '',
      autoSuggestionTypeHit: '',
      imageId: '',
      searchCategoryName: name,
      searchCategoryCode: code,
      searchCategoryPath: url,
      sortingType: shown.current.sortingType,
      selectorFilter: filterOf(response),
    });
  }, [response]);
}

/**
 * Logs each response that a listing shows, and returns the name of its list in analytics. Pages that pass `nameList`
 * log their product views themselves.
 */
export function useListingAnalytics(
  params: ProductListingParams,
  response?: ProductSearchResult,
  sponsored?: readonly Product[],
  nameList?: ListNamer,
) {
  const ownList = useMemo(
    () => (nameList ? nameList(response) : listOf(params, response)),
    [nameList, params, response],
  );
  const { item_list_id, item_list_name, itemListData } = params;
  const listingParams = useMemo(
    () => itemListData ?? (item_list_id || item_list_name ? { item_list_id, item_list_name } : undefined),
    [itemListData, item_list_id, item_list_name],
  );
  const list = params.isRedemption ? ownList : (listingParams ?? ownList);

  const source = sourceOf(params.level);
  const isToldElsewhere = nameList !== undefined;
  useEffect(() => {
    if (!response || isToldElsewhere) return;
    const { currentPage = 0, pageSize = 0 } = response.pagination ?? {};
    FAEventLogger.sendGeneralViewItemListEventLog({
      item_list_id: list?.item_list_id,
      item_list_name: list?.item_list_name,
      products: response.products,
      firstIndex: currentPage * pageSize,
      previousRouteName: params.previous_page || AppStore.getState().fa.fromRoute,
    });
  }, [response, list?.item_list_id, list?.item_list_name, params.previous_page, isToldElsewhere]);
  useEffect(() => {
    const products = sponsored;
    if (!products?.length) return;
    const path = products.flatMap(({ categoryNameLevels = [] }) => categoryNameLevels.slice(0, 3));
    const categoryCodes = path.map(({ code = '' }) => code);
    const categoryNames = path.map(({ name = '' }) => name);
    const { item_list_id, item_list_name } =
      listingParams ?? FAEventLogger.getGeneralItemListData(source, { categoryCodes, categoryNames });
    const previousRouteName = params.previous_page || AppStore.getState().fa.fromRoute;
    FAEventLogger.sendGeneralViewItemListEventLog({ item_list_id, item_list_name, products, previousRouteName });
  }, [sponsored, listingParams, source, params.previous_page]);
  return list;
}
