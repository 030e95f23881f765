import { skipToken } from '@reduxjs/toolkit/query/react';
import { useMemo, useState } from 'react';
import type { Product, ProductSearchResult } from '@/services/product/records';
import { useGetFlagshipStoreProductsByPageInfiniteQuery } from '@/store/product/productApi';
import { convertSelectedFacetsIntoQuery } from '@/utils/flagship/storeQuery';
import { isPriceFacet } from '@/utils/filters/filterQuery';
import { SortType } from '@/utils/listing/SortType';
import type { StoreId } from '../useStore';

const PAGE_SIZE = 10;

interface Question extends StoreId {
  /** What the page is about. A category below it can be chosen. */
  categoryCode?: string;
  destination?: string;
}
interface Choice {
  categoryCode?: string;
  sort: string;
  filterQuery: string;
}

/** What is ticked in the filter, and the range of prices, as the end of a search. */
function filterQueryOf({ facets, breadcrumbs = [] }: ProductSearchResult) {
  const price = breadcrumbs.find(({ facetCode }) => isPriceFacet(facetCode))?.facetValueCode;
  return convertSelectedFacetsIntoQuery(facets) + (price ? `:priceValue:${price}` : '');
}

/** Products that have slipped to the next page meanwhile come twice. */
const joined = (pages: readonly ProductSearchResult[]) => [
  ...new Map<string | undefined, Product>(
    pages.flatMap(({ products = [] }) => products.map((product) => [product.code, product] as const)),
  ).values(),
];

/** A store's products page by page. Each order, category and filter has pages of its own, so that none are mixed. */
export function useStoreProducts({ storeCode, storeMode, categoryCode, destination }: Question) {
  const [choice, setChoice] = useState<Choice>({ categoryCode, sort: SortType.Popularity, filterQuery: '' });
  const { currentData, isFetching, isError, hasNextPage, fetchNextPage, refetch } =
    useGetFlagshipStoreProductsByPageInfiniteQuery(
      destination === undefined ? skipToken : { storeCode, storeMode, ...choice, destination, pageSize: PAGE_SIZE },
      { refetchOnMountOrArgChange: true },
    );
  const items = currentData?.pages;
  const loadMore = () => {
    if (!isFetching) void (items ? fetchNextPage() : refetch());
  };

  const newest = items?.at(-1);
  /** The last answer, and for each category the one in which nothing is ticked. */
  const [seen, setSeen] = useState<{ response?: ProductSearchResult; whole: ReadonlyMap<string, ProductSearchResult> }>(
    {
      whole: new Map(),
    },
  );
  if (newest && newest !== seen.response)
    setSeen({
      response: newest,
      whole: choice.filterQuery ? seen.whole : new Map(seen.whole).set(choice.categoryCode ?? '', newest),
    });

  return {
    hasFailed: isError,
    hasMore: hasNextPage || isError,
    loadMore,
    products: useMemo(() => items && joined(items), [items]),
    response: seen.response,
    whole: seen.whole.get(choice.categoryCode ?? ''),
    /** Of the page's own category, whatever is chosen now. */
    all: seen.whole.get(categoryCode ?? ''),
    choice,
    sortBy: (sort: string) => setChoice((old) => ({ ...old, sort })),
    /** What was ticked among other products need not exist among these. */
    choose: (chosen?: string) => setChoice(({ sort }) => ({ categoryCode: chosen, sort, filterQuery: '' })),
    filter: (result: ProductSearchResult) => setChoice((old) => ({ ...old, filterQuery: filterQueryOf(result) })),
  };
}
