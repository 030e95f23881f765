import { useEffect, useMemo, useRef, useState } from 'react';
import { usePagedList, type Page } from '@/components/kit/usePagedList';
import { ifStillOnScreen } from '@/navigation/NavigationService';
import type { ApiError } from '@/services/http/options';
import type { Product, ProductSearchResult } from '@/services/product/records';
import { showFailure } from '@/store/base/showFailure';
import { appliedSortOf } from '@/utils/listing/appliedSortOf';
import { checkHasMore } from '@/utils/paging';
import type { GridHandle } from './grid/GoodsList';
import type { SorterFilterGoodsListProps } from './SorterFilterGoodsList';

/** The shopper's choices for a list. Each combination has its own pages, which are kept for when it is chosen again. */
export interface Choice {
  /** The category or promotion, if there are several. */
  code?: string;
  /** Defaults to the list's usual order. */
  sort?: string;
  /** The query with the chosen filters. */
  query?: string;
}

export interface ProductPage {
  currentPage: number;
  /** Further pages continue the query of the previous response. */
  query?: string;
  /** The filter has already loaded this page, so it need not be requested. */
  filterResponse?: ProductSearchResult;
}

interface Options {
  first: Choice;
  /** The cart's delivery place. Nothing is requested until it is known, and everything is reloaded when it changes. */
  destination?: string;
  load: (choice: Choice, page: ProductPage) => Promise<ProductSearchResult>;
  /** The first page as last seen, shown until the new one has loaded. */
  cachedPage?: (choice: Choice) => ProductSearchResult | undefined;
  /** Extracts the query with the chosen filters from the filter's response. */
  queryOf?: (filterResponse: ProductSearchResult) => string | undefined;
}

const queryIn = ({ currentQuery }: ProductSearchResult) => currentQuery?.query?.value;
const totalOf = (answer?: ProductSearchResult) => answer?.pagination?.totalResults ?? 0;

function pageOf(answer: ProductSearchResult): Page<ProductSearchResult, ProductPage> {
  const { currentPage = 0, pageSize, totalResults } = answer.pagination ?? {};
  const pageNo = currentPage + 1;
  const hasMore = checkHasMore({ pageSize, totalResults, pageNo });
  return { items: [answer], next: hasMore ? { currentPage: pageNo, query: queryIn(answer) } : undefined };
}

/** Removes duplicates: a product that moves to the next page meanwhile arrives twice. */
const joinPages = (pages: readonly ProductSearchResult[]): readonly Product[] => [
  ...new Map(
    pages.flatMap(({ products = [] }) => products.map((product) => [product.code ?? product, product] as const)),
  ).values(),
];

/**
 * The products of a search, a category or a store, with sorting and filters. `grid` has the props for
 * `SorterFilterGoodsList`. If another choice cannot be loaded, the previous list stays and the shopper is told.
 */
export function useProductPages({ first, destination, load, cachedPage, queryOf = queryIn }: Options) {
  const initialList = (choice: Choice) => {
    const answer = cachedPage?.(choice);
    return { choice, initialItems: answer && [answer] };
  };
  const [request, setRequest] = useState(() => initialList(first));
  const { choice } = request;
  const { code = '' } = choice;
  const key = JSON.stringify(choice);
  /** The response shown last, with the choice that it belongs to. */
  const [lastResponse, setLastResponse] = useState<{ request: typeof request; response?: ProductSearchResult }>({
    request,
  });
  /** The response before any filter was applied, by category. */
  const [unfilteredResponses, setUnfilteredResponses] = useState<ReadonlyMap<string, ProductSearchResult>>(new Map());
  const response = lastResponse.request.choice.code === choice.code ? lastResponse.response : undefined;
  /** The delivery place for which each list was last requested. */
  const [listKeys] = useState(() => new Map<string, string | undefined>());
  const filtered = useRef<ProductSearchResult>(undefined);
  /** The key of the shopper's last choice. */
  const tappedKey = useRef<string>(undefined);

  const list = usePagedList<ProductSearchResult, ProductPage>({
    key,
    isPublic: true,
    initialItems: request.initialItems,
    load(next, resolve) {
      const filterResponse = filtered.current;
      filtered.current = undefined;
      const showError = ifStillOnScreen(showFailure);
      if (!next) listKeys.set(key, destination);
      load(choice, next ?? { currentPage: 0, filterResponse }).then(
        (answer) => resolve(pageOf(answer)),
        (failure?: ApiError) => {
          resolve();
          if (next) return;
          listKeys.delete(key);
          if (!response) return;
          setRequest((previous) => (previous === request ? lastResponse.request : previous));
          // If the server gave a reason, the shopper has already seen it.
          if (tappedKey.current === key && !failure?.message) showError(failure);
        },
      );
    },
  });
  const { items: pages, state, refresh, loadMore } = list;
  useEffect(() => {
    if (destination !== undefined && listKeys.get(key) !== destination) refresh();
  }, [key, destination, listKeys, refresh]);

  const lastPage = pages?.at(-1);
  if (lastPage && lastPage !== lastResponse.response) {
    setLastResponse({ request, response: lastPage });
    // A text search finds more once its category has been removed. The larger result then counts as the whole list.
    if (choice.query === undefined || totalOf(lastPage) > totalOf(unfilteredResponses.get(code)))
      setUnfilteredResponses(new Map(unfilteredResponses).set(code, lastPage));
  }

  const grid = useRef<GridHandle>(null);
  const choose = (next: Choice, filterResponse?: ProductSearchResult) => {
    grid.current?.scrollToOffset({ offset: 0, animated: false });
    const name = JSON.stringify(next);
    tappedKey.current = name;
    if (name === key) return;
    if (filterResponse) listKeys.delete(name);
    filtered.current = filterResponse;
    setRequest(initialList(next));
  };
  const products = useMemo(() => pages && joinPages(pages), [pages]);
  const hasFailed = state === 'failed';
  return {
    choice,
    choose,
    /** Undefined while another sort order, category or filter is loading. */
    products,
    /** The newest response. */
    response,
    wholeOf: (category = '') => unfilteredResponses.get(category),
    hasFailed: hasFailed && !pages,
    loadMore,
    grid: {
      goodsList: products,
      goodsListResponse: response,
      orgGoodsListResponse: unfilteredResponses.get(code),
      filterData: { sortType: choice.sort },
      showSortModal: true,
      hasMore: !hasFailed && pages !== undefined && list.hasMore,
      hasLoadMoreFailed: hasFailed && pages !== undefined,
      preloadPages: 1,
      onLoadMore: loadMore,
      onListRef: (handle: GridHandle | null) => {
        grid.current = handle;
      },
      onChangeSorterFilter: ({ sort }: { sort?: string }) => choose({ ...choice, sort }),
      onApply(answer: ProductSearchResult) {
        const { sort } = choice;
        // If the list was sorted again while the filter was open, the filter's response has the old order.
        const isSorted = sort === undefined || appliedSortOf(answer) === sort;
        choose({ ...choice, query: queryOf(answer) ?? '' }, isSorted ? answer : undefined);
      },
    } satisfies SorterFilterGoodsListProps,
  };
}
