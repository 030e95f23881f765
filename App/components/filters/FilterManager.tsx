import { useCallback, useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { usePlpPdpSplitPane } from '@/components/split/pane';
import { Modal } from '@/components/popup/Modal';
import type { ListingAnswer } from '@/services/product/listings';
import { GoodsApi } from '@/services/product/GoodsApi';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product, ProductSearchResult } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import ItemFilterActions from '@/store/filters/slice';
import GoodsActions from '@/store/product/slice';
import { appliedPrice, isPriceFacet } from '@/utils/filters/filterQuery';
import { appliedFacets } from '@/utils/listing/appliedFacets';
import { plainQuery } from '@/utils/listing/queryText';
import { stockPlace } from '@/utils/listing/stockPlace';
import { FilterView } from './FilterView';

export interface FilterManagerHandle {
  /** `orgResponse` is the answer before anything was ticked. */
  show: (response?: ProductSearchResult, orgResponse?: ProductSearchResult, goodListCurrentCode?: string) => void;
}

export interface FilterManagerProps {
  /** Gets what opens the pane. */
  _ref: (manager: FilterManagerHandle | null) => void;
  cameFrom?: string;
  /** The search of the whole list. */
  query?: string;
  /** The same where the list began with a search of its own. */
  initialQuery?: string;
  /** The flagship store whose list this is. */
  currentStoreCode?: string;
  ignoreSort?: boolean;
  /** What a list of best sellers is asked for with. */
  rankingRequestOptions?: object;
  /** Gets the narrowed answer. Without it that goes to the list of the search page. */
  onApply?: (result: ProductSearchResult) => void;
  getGoodListSuccess?: (products: readonly Product[], result: ProductSearchResult, isFilter: boolean) => void;
  /** Also when the shopper has left everything as it was. */
  onCompleted?: () => void;
  /** Is told the names of what is ticked, or nothing after a reset. */
  setQueryCallback?: (query?: string) => void;
}

const NOTHING: ProductSearchResult = {};

const optionQuery = (response: ProductSearchResult, cameFrom?: string) =>
  appliedFacets(response, cameFrom)
    .map(({ facet, value }) => `:${facet.code}:${value.name}`)
    .join('');

/** This store's page goes on with the whole search instead of the names. */
const KEEPS_QUERY = 'dizederorado';

/** What the filter panels say is applied: other than on the list's own button, a price counts too. */
function countApplied(response: ProductSearchResult, cameFrom?: string) {
  const prices = response.facets?.find(({ code }) => isPriceFacet(code))?.values ?? [];
  const ticked = prices.filter(({ selected }) => selected).length;
  return appliedFacets(response, cameFrom).length + ticked + (appliedPrice(response) ? 1 : 0);
}

/** A supplier's products are found only by a search that says so. */
function wholeQueryOf(query: string | undefined, { breadcrumbs = [] }: ProductSearchResult = NOTHING) {
  const isSupplied =
    breadcrumbs.find(({ facetCode = '' }) => ['flagshipStore', 'category'].includes(facetCode))?.facetCode ===
      'flagshipStore' && breadcrumbs.some(({ facetCode }) => facetCode === 'zuduIsSCProduct');
  return isSupplied && !query?.includes(':zuduIsSCProduct:') ? `${query ?? ''}:zuduIsSCProduct:true` : query;
}

/** Opens the pane that narrows a list, asks the shop what each tick leaves, and hands the list on. */
export function FilterManager({
  _ref,
  cameFrom,
  query,
  initialQuery = query,
  currentStoreCode,
  ignoreSort,
  rankingRequestOptions,
  onApply,
  getGoodListSuccess,
  onCompleted,
  setQueryCallback,
}: FilterManagerProps) {
  const { overlayFrame, listWidth, setOverlayOpen, registerOverlayDismisser } = usePlpPdpSplitPane();
  const window = useWindowDimensions();
  const [opened, setOpened] = useState<Record<'response' | 'orgResponse', ProductSearchResult> & { key?: string }>();
  const isVisible = opened !== undefined;

  useEffect(() => {
    _ref({
      show: (response = {}, orgResponse = response, key) => setOpened({ response, orgResponse, key }),
    });
    return () => _ref(null);
  }, [_ref]);
  const close = useCallback(() => setOpened(undefined), []);
  useEffect(() => {
    if (!isVisible) return undefined;
    setOverlayOpen?.(true);
    const forget = registerOverlayDismisser?.(close);
    return () => {
      forget?.();
      setOverlayOpen?.(false);
    };
  }, [isVisible, setOverlayOpen, registerOverlayDismisser, close]);

  const search = async (asked: string, sort?: string) => {
    const request = { query: asked, sort, ignoreSort, ...stockPlace(AppStore.getState().cart.currentCart) };
    const { data } = rankingRequestOptions
      ? await ProductApi.searchProductListTopRanking<ListingAnswer>({
          ...request,
          ...rankingRequestOptions,
          currentPage: 0,
          pageSize: 10,
          fields: 'FULL',
          curr: 'HKD',
        })
      : await GoodsApi.getFilterGoodsList({ ...request, cameFrom });
    return data;
  };
  const cancel = () => {
    close();
    onCompleted?.();
  };
  const chosenQuery = (result: ProductSearchResult) =>
    currentStoreCode === KEEPS_QUERY
      ? plainQuery(result.currentQuery?.query?.value ?? '')
      : optionQuery(result, cameFrom);
  const apply = (result: ProductSearchResult, isReset: boolean) => {
    close();
    AppStore.dispatch(ItemFilterActions.setTotalCheckedCount(countApplied(result, cameFrom)));
    if (result.facets?.length) setQueryCallback?.(isReset ? undefined : chosenQuery(result));
    if (onApply) return onApply(result);
    AppStore.dispatch(
      GoodsActions.getGoodsList(
        { cameFrom, isFilter: true, goodListCurrentCode: opened?.key, filterResponse: result, ignoreSort },
        (products = [], response) => {
          getGoodListSuccess?.(products, response, true);
          onCompleted?.();
        },
      ),
    );
  };
  // In a split view the pane belongs to the list's side.
  const right = overlayFrame && listWidth ? window.width - overlayFrame.x - listWidth : 0;
  return (
    <Modal
      show={isVisible}
      animationType="fade"
      fillsWindow
      maskOpacity={0.5}
      backgroundOnPress={cancel}
      response={opened?.response ?? NOTHING}
      orgResponse={opened?.orgResponse ?? NOTHING}
      wholeQuery={wholeQueryOf(initialQuery, opened?.orgResponse)}
      cameFrom={cameFrom}
      right={right}
      paneWidth={listWidth ?? window.width}
      search={search}
      onApply={apply}
    >
      {FilterView}
    </Modal>
  );
}
