/*
 * Supplies the products of one tab to an endless list, page by page. Each request covers two
 * sections, the products named by code and those of the categories, and each section has its own
 * paging. The pagings of both travel together as the cursor that usePagedList hands back for the
 * next page. A change of tab, language or delivery mode changes the key of the list, and an effect
 * then requests the first page if there are no products.
 */
import { startTransition, useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { usePagedList, type Page } from '@/components/kit/usePagedList';
import type { ModuleItem, ModuleLanguage } from '@/services/home/records';
import type { Pagination, Product } from '@/services/product/records';
import type { ListingRequest } from '@/services/product/requests';
import AppStore from '@/store/AppStore';
import { selectDeliveryModeId } from '@/store/cart/selectors';
import SearchActions from '@/store/search/slice';
import { handleFilterParams } from '@/utils/listing/SearchQueryBuilder';

const PAGE_SIZE = 10;

/**
 * Keyed by the id of a section, productCodes or categoryCodes. A section without an entry has not
 * been answered yet.
 */
type Paging = Readonly<Record<string, Pagination | undefined>>;

function hasNextPage({ currentPage = 0, pageSize = 0, totalResults = 0 }: Pagination = {}) {
  return currentPage > 0 || (currentPage + 1) * pageSize < totalResults;
}

/**
 * Product codes are joined with spaces to form their query, so ['a', 'b'] becomes "a b". The query
 * of the categories is built by handleFilterParams.
 */
function sectionsOf({ productCodes = [], categoryCodes = [] }: ModuleItem, paging: Paging) {
  const { query = '' } = handleFilterParams<ListingRequest>({ categoryArr: categoryCodes });
  return [
    { id: 'productCodes', codes: productCodes, paging: paging.productCodes, query: productCodes.join(' ') },
    { id: 'categoryCodes', codes: categoryCodes, paging: paging.categoryCodes, query },
  ] as const;
}

/** Requests the next page: the products that were named come first, then those of the categories. */
function loadAfter(previousPaging: Paging, tab: ModuleItem, resolve: (page?: Page<Product, Paging>) => void) {
  // The order matters, since the action takes the named products before the categories.
  const [productSection, categories] = sectionsOf(tab, previousPaging);
  AppStore.dispatch(
    SearchActions.multiSearchVerticalProductList(
      productSection,
      categories,
      PAGE_SIZE,
      ({ goodsList, paginations }) => {
        // A section that was not requested keeps its paging. If none was, everything has been shown.
        const paging = { ...previousPaging, ...paginations };
        const hasMore = hasNextPage(paging.productCodes) || hasNextPage(paging.categoryCodes);
        const next = Object.keys(paginations).length > 0 && hasMore ? paging : undefined;
        // An empty page adds nothing to scroll to, so the next one is requested directly.
        if (goodsList.length === 0 && next) loadAfter(next, tab, resolve);
        else startTransition(() => resolve({ items: goodsList, next }));
      },
      () => resolve(),
    ),
  );
}

/** The products of one tab, page by page. */
export function useEndlessList(tab: ModuleItem | undefined, lang: ModuleLanguage, activeIndex?: number) {
  const deliveryModeId = useSelector(selectDeliveryModeId);
  // The key joins all that decides which products belong in the list, so products loaded under one
  // key are not mixed with those of another.
  const {
    items: goods,
    state,
    hasMore,
    refresh,
    loadMore,
  } = usePagedList<Product, Paging>({
    key: [activeIndex, lang, deliveryModeId].join('|'),
    isPublic: true,
    idOf: ({ code }) => code,
    // The first page has no cursor, so both sections start without a paging. Without a tab nothing
    // is requested.
    load: (paging = {}, resolve) => tab && loadAfter(paging, tab, resolve),
  });
  // Reads the current goods without making them a dependency, so the arrival of a page does not
  // run the effect again. An empty array counts as loaded and is not requested again.
  const refreshIfEmpty = useEffectEvent(() => {
    if (tab && deliveryModeId && !goods) refresh();
  });
  useEffect(() => refreshIfEmpty(), [tab, deliveryModeId, refresh]);
  // Before the first answer there is more to come, but only if a tab and a delivery mode are
  // known. Otherwise the list would promise products that it cannot request.
  return {
    goods,
    hasMore: Boolean(tab && deliveryModeId) && (hasMore || !goods),
    hasFailed: state === 'failed',
    loadMore,
  };
}
