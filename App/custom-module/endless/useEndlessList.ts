import { startTransition, useCallback, useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import type { ModuleItem, ModuleLanguage } from '@/services/home/records';
import type { Pagination, Product } from '@/services/product/records';
import type { ListingRequest } from '@/services/product/requests';
import AppStore from '@/store/AppStore';
import { selectDeliveryModeId } from '@/store/cart/selectors';
import SearchActions from '@/store/search/slice';
import { handleFilterParams } from '@/utils/listing/SearchQueryBuilder';

const PAGE_SIZE = 10;

type Paging = Readonly<Record<string, Pagination | undefined>>;
interface List {
  /** The tab, the language and the place that it was loaded for. */
  key: string;
  goods?: readonly Product[];
  paging: Paging;
  isOver?: boolean;
  hasFailed?: boolean;
}

function goesOn({ currentPage = 0, pageSize = 0, totalResults = 0 }: Pagination = {}) {
  return currentPage > 0 || (currentPage + 1) * pageSize < totalResults;
}

function sectionsOf({ productCodes = [], categoryCodes = [] }: ModuleItem, paging: Paging) {
  const { query = '' } = handleFilterParams<ListingRequest>({ categoryArr: categoryCodes });
  return [
    { id: 'productCodes', codes: productCodes, paging: paging.productCodes, query: productCodes.join(' ') },
    { id: 'categoryCodes', codes: categoryCodes, paging: paging.categoryCodes, query },
  ] as const;
}

/** The products of one tab, page by page: those that were named, then those of its categories. */
export function useEndlessList(tab: ModuleItem | undefined, lang: ModuleLanguage, activeIndex?: number) {
  const place = useSelector(selectDeliveryModeId);
  const key = [activeIndex, lang, place].join('|');
  const [list, setList] = useState<List>({ key, paging: {} });
  const current = useRef(list);
  /** For which list a page is on its way. */
  const loading = useRef<string>(undefined);

  const load = useCallback(
    function loadPage(before: List) {
      if (!tab || loading.current === before.key) return;
      loading.current = before.key;
      const show = (change: Partial<List>) => {
        // Meanwhile the shopper may have chosen another tab, or another place.
        if (loading.current !== before.key) return;
        loading.current = undefined;
        current.current = { ...before, hasFailed: false, ...change };
        startTransition(() => setList(current.current));
      };
      const [named, categories] = sectionsOf(tab, before.paging);
      AppStore.dispatch(
        SearchActions.multiSearchVerticalProductList(
          named,
          categories,
          PAGE_SIZE,
          ({ goodsList, paginations }) => {
            // A part that was not asked for stays where it was. When none was, all has been shown.
            const paging = { ...before.paging, ...paginations };
            const hasMore = goesOn(paging.productCodes) || goesOn(paging.categoryCodes);
            const isOver = Object.keys(paginations).length === 0 || !hasMore;
            show({ goods: [...(before.goods ?? []), ...goodsList], paging, isOver });
            // A page without products moves nothing that the shopper could scroll.
            if (goodsList.length === 0 && !isOver) loadPage(current.current);
          },
          () => show({ hasFailed: true }),
        ),
      );
    },
    [tab],
  );

  useEffect(() => {
    const fresh = { key, paging: {} };
    current.current = fresh;
    if (place) load(fresh);
    return () => void (loading.current = undefined);
  }, [key, place, load]);

  const loadMore = useCallback(() => {
    const { goods, isOver } = current.current;
    if (goods && !isOver) load(current.current);
  }, [load]);

  const shown = list.key === key ? list : undefined;
  return {
    goods: shown?.goods,
    hasMore: Boolean(tab && place) && !shown?.isOver,
    hasFailed: Boolean(shown?.hasFailed),
    loadMore,
    retry: () => load(current.current),
  };
}
