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
  known?: (choice: Choice) => ProductSearchResult | undefined;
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
const joined = (pages: readonly ProductSearchResult[]): readonly Product[] => [
  ...new Map(
    pages.flatMap(({ products = [] }) => products.map((product) => [product.code ?? product, product] as const)),
  ).values(),
];

/**
 * The products of a search, a category or a store, with sorting and filters. `grid` has the props for
 * `SorterFilterGoodsList`. If another choice cannot be loaded, the previous list stays and the shopper is told.
 */
export function useProductPages({ first, destination, load, known, queryOf = queryIn }: Options) {
  const begin = (choice: Choice) => {
    const answer = known?.(choice);
    return { choice, known: answer && [answer] };
  };
  const [asked, setAsked] = useState(() => begin(first));
  const { choice } = asked;
  const { code = '' } = choice;
  const key = JSON.stringify(choice);
  /** The response shown last, with the choice that it belongs to. */
  const [seen, setSeen] = useState<{ asked: typeof asked; response?: ProductSearchResult }>({ asked });
  /** The response before any filter was applied, by category. */
  const [whole, setWhole] = useState<ReadonlyMap<string, ProductSearchResult>>(new Map());
  const response = seen.asked.choice.code === choice.code ? seen.response : undefined;
  /** The delivery place for which each list was last requested. */
  const [places] = useState(() => new Map<string, string | undefined>());
  const filtered = useRef<ProductSearchResult>(undefined);
  /** The key of the shopper's last choice. */
  const tapped = useRef<string>(undefined);

  const list = usePagedList<ProductSearchResult, ProductPage>({
    key,
    isPublic: true,
    known: asked.known,
    load(next, end) {
      const filterResponse = filtered.current;
      filtered.current = undefined;
      const tell = ifStillOnScreen(showFailure);
      if (!next) places.set(key, destination);
      load(choice, next ?? { currentPage: 0, filterResponse }).then(
        (answer) => end(pageOf(answer)),
        (failure?: ApiError) => {
          end();
          if (next) return;
          places.delete(key);
          if (!response) return;
          setAsked((now) => (now === asked ? seen.asked : now));
          // If the server gave a reason, the shopper has already seen it.
          if (tapped.current === key && !failure?.message) tell(failure);
        },
      );
    },
  });
  const { items: pages, state, refresh, loadMore } = list;
  useEffect(() => {
    if (destination !== undefined && places.get(key) !== destination) refresh();
  }, [key, destination, places, refresh]);

  const newest = pages?.at(-1);
  if (newest && newest !== seen.response) {
    setSeen({ asked, response: newest });
    // A text search finds more once its category has been removed. The larger result then counts as the whole list.
    if (choice.query === undefined || totalOf(newest) > totalOf(whole.get(code)))
      setWhole(new Map(whole).set(code, newest));
  }

  const grid = useRef<GridHandle>(null);
  const choose = (next: Choice, filterResponse?: ProductSearchResult) => {
    grid.current?.scrollToOffset({ offset: 0, animated: false });
    const name = JSON.stringify(next);
    tapped.current = name;
    if (name === key) return;
    if (filterResponse) places.delete(name);
    filtered.current = filterResponse;
    setAsked(begin(next));
  };
  const products = useMemo(() => pages && joined(pages), [pages]);
  const hasFailed = state === 'failed';
  return {
    choice,
    choose,
    /** Undefined while another sort order, category or filter is loading. */
    products,
    /** The newest response. */
    response,
    wholeOf: (category = '') => whole.get(category),
    hasFailed: hasFailed && !pages,
    loadMore,
    grid: {
      goodsList: products,
      goodsListResponse: response,
      orgGoodsListResponse: whole.get(code),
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
