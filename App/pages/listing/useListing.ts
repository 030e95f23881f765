import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { AppTrace } from '@/analytics/telemetry/AppTrace';
import { useIsExpress } from '@/components/theme/useIsExpress';
import type { SorterFilterParams } from '@/components/listing/SorterFilterGoodsList';
import { useDestination } from '@/components/listing/useDestination';
import type { ProductListingParams } from '@/navigation/params';
import type { ProductSearchResult } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import { goodsListOf } from '@/store/product/listSlice';
import GoodsActions, { type GoodsListRequest } from '@/store/product/slice';
import type { RootState } from '@/store/reducers';
import { sortOf } from '@/utils/listing/sortOf';
import type { Listing } from './describeListing';
import { buildTabRequestOptions, normalizeCachedTabData, shouldRequestTab } from './tabs';

const LISTINGS = ['ProductListing', 'PromotionBrand', 'TopicDetail', 'HashTagPlp', 'SingleMultiBrandPromotionHelper'];

/** Listings may lie over each other and show the same category; each keeps its own pages. */
function useListName() {
  const navigation = useNavigation();
  const [depth] = useState(
    () => (navigation.getState()?.routes ?? []).filter(({ name }) => LISTINGS.includes(name)).length,
  );
  return (code: string) => (depth > 1 ? `${code}#${depth}` : code);
}

/** The products of a listing: its first page as soon as it is in front, and further ones when they are asked for. */
export function useListing(listing: Listing, params: ProductListingParams) {
  const [category, selectCategory] = useState(listing.code);
  const [selectedSorting, selectSorting] = useState<SorterFilterParams>({});
  const [failed, setFailed] = useState<string>();
  const [moreFailed, setMoreFailed] = useState<string>();
  const isFocused = useIsFocused();
  const nameOf = useListName();
  // Lists of chosen products are told apart by these.
  const key = nameOf([category || 'all', ...((listing.isExclusive && params.productCodes) || [])].join(' '));
  const entry = useSelector(({ goods }: RootState) => goodsListOf(goods, key));
  const destination = useDestination();

  const { defaultSortType } = listing;
  const { originalPathValue } = params;
  const options = buildTabRequestOptions({
    categoryCode: category,
    defaultSortType,
    selectedSorting,
    originalPathValue,
  });
  const { sort } = options;
  /** What the next page is on its way for. Another list, or the same one sorted anew, asks for its own. */
  const continued = useRef<typeof entry>(undefined);
  const request = (more: GoodsListRequest, onSuccess?: () => void, onFailure?: () => void) =>
    AppStore.dispatch(
      GoodsActions.getGoodsList(
        {
          ...options,
          goodListCurrentCode: key,
          includeInCateTree: listing.includeInCateTree,
          // Sorted, a promotion is found by its code, which no category has.
          ...(listing.isPromo && selectedSorting.sort && { categoryCode: undefined, allPromotionCodes: category }),
          promotionData: params.promotionData,
          isRedemption: listing.isRedemption,
          isExclusive: listing.isExclusive,
          productCodes: params.productCodes,
          ignoreSort: params.ignoreSort,
          ranking: params.ranking,
          ...more,
        },
        onSuccess,
        onFailure,
      ),
    );

  const sortingBy = (type: string) => (type === defaultSortType ? {} : { sortType: type, sort: type });
  const isExpress = useIsExpress();
  // Where the cart went when each list was last loaded.
  const loaded = useRef(new Map<string, string | undefined>());
  /** What the first page that is on its way is narrowed by. */
  const awaited = useRef<{ key: string; query?: string }>(undefined);
  const narrow = (query?: string, onSuccess?: () => void, onFailure?: () => void) => {
    const own = { key, query };
    awaited.current = own;
    const ending = (tell?: () => void) => () => {
      if (awaited.current === own) awaited.current = undefined;
      tell?.();
    };
    const ticked = query && { query, isFilter: query, cameFrom: 'category', setIsFilterWhenSuccess: true };
    request(ticked || {}, ending(onSuccess), ending(onFailure));
  };
  const loadFirst = () => {
    const trace = isExpress ? 'plp_hde' : 'plp_normal';
    const end = (hasFailed: boolean) => () => {
      AppTrace.stopTrace(trace);
      setFailed(hasFailed ? key : undefined);
      if (!hasFailed) return;
      const shown = sortOf(goodsListOf(AppStore.getState().goods, key)?.response);
      // The old list stays, and is still called what it is, unless yet another order was chosen meanwhile.
      if (selectedSorting.sort && shown && shown !== sort)
        selectSorting((now) => (now === selectedSorting ? sortingBy(shown) : now));
      else loaded.current.delete(key);
    };
    loaded.current.set(key, destination);
    AppTrace.startTrace(trace);
    // What is ticked stays so when the list is sorted, also where the answer to the tick has yet to come.
    const shown = entry?.isFilter ? entry.response?.currentQuery?.query?.value : undefined;
    narrow(awaited.current?.key === key ? awaited.current.query : shown, end(false), end(true));
  };
  const load = useRef(loadFirst);
  useEffect(() => void (load.current = loadFirst));
  useEffect(() => {
    if (isFocused && loaded.current.get(key) !== destination) load.current();
  }, [isFocused, key, destination, selectedSorting]);

  // The next visit begins with the whole list in its usual order.
  const leave = useEffectEvent(() => {
    const { goods } = AppStore.getState();
    const changed = [...loaded.current.keys()].filter(
      (name) => selectedSorting.sort || goodsListOf(goods, name)?.isFilter,
    );
    if (changed.length > 0) AppStore.dispatch(GoodsActions.forgetGoodsLists(changed));
  });
  useEffect(() => () => leave(), []);

  const setSorting = (next: SorterFilterParams) => {
    loaded.current.delete(key);
    selectSorting(next);
  };
  const setCategory = (code: string) => {
    if (code === category) return;
    const name = nameOf(code);
    const cachedData = normalizeCachedTabData(goodsListOf(AppStore.getState().goods, name));
    if (shouldRequestTab({ cachedData, currentSortType: sort })) loaded.current.delete(name);
    selectCategory(code);
  };

  const loadMore = () => {
    // A list that has gone is loaded anew when the listing is in front again.
    if (!entry || continued.current === entry) return;
    continued.current = entry;
    setMoreFailed(undefined);
    const end = (hasFailed: boolean) => () => {
      if (continued.current !== entry) return;
      continued.current = undefined;
      if (hasFailed) setMoreFailed(key);
    };
    // The further pages belong to the search that the first one was found with.
    const query = entry.response?.currentQuery?.query?.value;
    const sorted = (selectedSorting.sort && sortOf(entry.response)) || sort;
    const page = {
      sort: sorted,
      sortType: sorted,
      currentPage: entry.currentPage + 1,
      cameFrom: 'category',
      query,
      isFilter: query,
      setIsFilterWhenSuccess: entry.isFilter,
    };
    request(page, end(false), end(true));
  };
  const applyFilter = (filterResponse: ProductSearchResult) => {
    awaited.current = undefined;
    AppStore.dispatch(
      GoodsActions.getGoodsList({ isFilter: true, filterResponse, goodListCurrentCode: key, currentPage: 0 }),
    );
    // The list was sorted anew while the filter was open, or still is.
    if (selectedSorting.sort && sortOf(filterResponse) !== sort) setSorting({ ...selectedSorting });
  };
  return {
    key,
    category,
    entry,
    /** The cart's destination, which decides about the stock. */
    destination,
    sort,
    hasFailed: failed === key && !entry,
    retry: () => {
      setFailed(undefined);
      loadFirst();
    },
    loadMore,
    hasLoadMoreFailed: moreFailed === key,
    setSorting,
    setCategory,
    applyFilter,
    /** Ticks or unticks something, by the query that the shop has for that. */
    narrow: (query?: string) => narrow(query),
  };
}
