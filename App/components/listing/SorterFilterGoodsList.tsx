import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useMemo, useRef, useState, type ReactNode } from 'react';
import { View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { SearchDetail } from '@/analytics/recommendation/records';
import {
  FilterManagerInPane,
  type FilterManagerHandle,
  type FilterManagerProps,
} from '@/components/filters/FilterManager';
import { Notice } from '@/components/kit/Notice';
import { BrandDirectBanner, type BrandShortcut } from '@/components/search/BrandDirectBanner';
import { palette } from '@/components/theme';
import { useDuoLayoutEnabled } from '@/components/theme/DuoLayoutHooks';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Product, ProductSearchResult } from '@/services/product/records';
import { md5 } from '@/utils/CryptoUtils';
import { paneFacets } from '@/utils/filters/paneFacets';
import { appliedFacets } from '@/utils/listing/appliedFacets';
import { TypeOfItemFilter } from '@/utils/listing/ItemFilterModels';
import { GoodsList, type GoodsListProps } from './grid/GoodsList';
import { SorterFilterBar } from './sorting/SorterFilterBar';
import { SortOptionCodes, sortOptions } from './sorting/sortOptions';

/** The parameters with which the host loads its list. */
export interface SorterFilterParams {
  sortType?: string;
  sort?: string;
  query?: string;
  selectedCategoryCode?: string;
  categoryCode?: string;
  allPromotionCodes?: string;
}

type Passed = Omit<
  GoodsListProps,
  'dataList' | 'filter' | 'secondItemComponent' | 'onLoadMore' | 'total' | 'autoColumns' | 'nexoClickSearchResultDetail'
>;
export interface SorterFilterGoodsListProps extends Passed, Omit<FilterManagerProps, '_ref'> {
  goodsList?: readonly Product[];
  goodsListResponse?: ProductSearchResult;
  /** The response before any filter was applied. */
  orgGoodsListResponse?: ProductSearchResult;
  orgData?: ProductSearchResult;
  /** The list's key in the store. */
  goodListCurrentCode?: string;

  filterType?: string;
  /** The category, brand or promotion, or the search text. */
  filterValue?: string;
  subCategoryCode?: string;
  selectedCategoryCode?: string;
  isPromo?: boolean;
  searchType?: string;
  /** The photo of an image search. */
  base64?: string;
  originalKeyword?: string;
  alternativeKeyword?: string;

  noInitSortType?: boolean;
  /** Hides the whole bar. */
  noFilter?: boolean;
  hideFilter?: boolean;
  showSortModal?: boolean;
  /** The current sort order, if the host knows it. */
  filterData?: { sortType?: string };
  keywordRedirectUrl?: string;
  secondItemComponent?: ReactNode;
  /** Pages of brands that the search text mentions. */
  brandDirectDetails?: readonly BrandShortcut[];
  /** Shows the bar below the second item instead of above it. */
  changeFilterInSecondItem?: boolean;

  onChangeSorterFilter?: (params: SorterFilterParams) => void;
  onLoadMore?: (params: SorterFilterParams) => void;
}

const queryOf = (response?: ProductSearchResult) => response?.currentQuery?.query?.value;

function searchTypeOf({ cameFrom, filterType }: SorterFilterGoodsListProps) {
  if (cameFrom === 'imageSearch') return 'imageSearch';
  return filterType === TypeOfItemFilter.Search || cameFrom === 'hashTagPLP' ? 'textSearch' : 'CLPCategoeySearch';
}

/** Describes the list to the recommendation service when a product is tapped. */
function useSearchDetail(props: SorterFilterGoodsListProps, sortType: string): SearchDetail {
  const { filterValue, goodsListResponse, goodsList, base64, originalKeyword = '', alternativeKeyword = '' } = props;
  const searchType = searchTypeOf(props);
  const breadcrumbs = goodsListResponse?.breadcrumbs;
  const numberOfSearchResult = goodsList?.length ?? 0;
  const imageId = useMemo(() => (base64 ? md5(base64) : ''), [base64]);
  return useMemo(
    () => ({
      searchType,
      currentSearchKeyword: filterValue,
      sortingType: sortType || 'mostRelevant',
      selectorFilter: Object.fromEntries(
        (breadcrumbs ?? []).map(({ facetName, facetValueName }) => [facetName, facetValueName]),
      ),
      numberOfSearchResult,
      imageId,
      originalKeyword,
      alternativeKeyword,
    }),
    [
      searchType,
      filterValue,
      sortType,
      breadcrumbs,
      numberOfSearchResult,
      imageId,
      originalKeyword,
      alternativeKeyword,
    ],
  );
}

/**
 * A product grid with a bar for sorting and filtering. It loads nothing itself: its callbacks tell the host what to
 * load.
 */
export function SorterFilterGoodsList(props: SorterFilterGoodsListProps) {
  const {
    goodsList,
    goodsListResponse,
    orgGoodsListResponse,
    orgData,
    goodListCurrentCode,
    filterType,
    filterValue,
    subCategoryCode,
    selectedCategoryCode,
    isPromo,
    searchType,
    base64,
    originalKeyword,
    alternativeKeyword,
    noInitSortType,
    noFilter,
    hideFilter,
    showSortModal,
    filterData,
    keywordRedirectUrl,
    secondItemComponent,
    brandDirectDetails,
    changeFilterInSecondItem,
    onChangeSorterFilter,
    onLoadMore,
    query,
    initialQuery,
    currentStoreCode,
    ignoreSort,
    filterOOS,
    rankingRequestOptions,
    onApply,
    getGoodListSuccess,
    onCompleted,
    setQueryCallback,
    ...grid
  } = props;
  const { cameFrom } = grid;
  const [sort, setSort] = useState({ type: noInitSortType ? '' : SortOptionCodes.popularity, index: 0 });
  const [chosen, setChosen] = useState<SorterFilterParams>({ sortType: SortOptionCodes.popularity });
  const [filterManager, setFilterManager] = useState<FilterManagerHandle | null>(null);
  /** A tap before the products have loaded opens the filter once they have, unless the shopper has left by then. */
  const isAwaited = useRef(false);
  const onStartFilter = () => {
    isAwaited.current = !goodsListResponse;
    if (goodsListResponse) filterManager?.show(goodsListResponse, orgGoodsListResponse, goodListCurrentCode);
  };
  const startLate = useEffectEvent(() => {
    if (isAwaited.current) onStartFilter();
  });
  useEffect(() => startLate(), [goodsListResponse]);
  useFocusEffect(
    useCallback(
      () => () => {
        isAwaited.current = false;
      },
      [],
    ),
  );
  // Without filters, the button would open an empty pane.
  const originalResponse = orgGoodsListResponse ?? goodsListResponse;
  const hasNoOptions = originalResponse !== undefined && paneFacets(originalResponse.facets, cameFrom).length === 0;
  const canFilter = !noFilter && !hideFilter && !hasNoOptions;
  // After a change of the delivery place, the chosen filters may match nothing.
  const matchesNothing =
    canFilter && goodsListResponse?.pagination?.totalResults === 0 && goodsListResponse !== orgGoodsListResponse;
  // A search that was started within something, such as a category, stays limited to it.
  const [firstQuery, setFirstQuery] = useState(initialQuery);
  if (initialQuery && initialQuery !== firstQuery) setFirstQuery(initialQuery);
  const autoColumns = useDuoLayoutEnabled();
  const nexoClickSearchResultDetail = useSearchDetail(props, sort.type);

  const initialView = useState({ goodsList, searchType })[0];
  useEffect(() => {
    if (initialView.searchType)
      FAEventLogger.sendScanSearchViewItemListEventLog(initialView.goodsList, initialView.searchType);
  }, [initialView]);

  const withPlace = (params: SorterFilterParams): SorterFilterParams =>
    subCategoryCode ? { ...params, [isPromo ? 'allPromotionCodes' : 'categoryCode']: subCategoryCode } : params;
  const onChangeSort = ([type]: [string | undefined], index: number) => {
    const params = {
      ...chosen,
      sortType: type,
      sort: type,
      query: queryOf(goodsListResponse) || query || '',
      ...(selectedCategoryCode && { selectedCategoryCode }),
    };
    setSort({ type: type ?? '', index });
    setChosen(params);
    onChangeSorterFilter?.(withPlace(params));
  };

  const toldIndex = sortOptions(cameFrom).findIndex(({ value }) => value === filterData?.sortType);
  const bar = noFilter ? undefined : (
    <SorterFilterBar
      sortType={sort.type}
      sortIndex={filterData ? Math.max(0, toldIndex) : sort.index}
      // A text search within a store has the same sort orders as one in the whole shop.
      cameFrom={filterType === TypeOfItemFilter.Search ? 'search' : cameFrom}
      keywordRedirectUrl={typeof keywordRedirectUrl === 'string' ? '2' : '1'}
      filterData={filterData}
      onlyFilter={filterType === TypeOfItemFilter.BuyItAgain}
      showSortModal={showSortModal}
      hideFilter={hideFilter || hasNoOptions}
      selectedCount={appliedFacets(goodsListResponse, cameFrom).length}
      onChangeSort={onChangeSort}
      onPressFilter={onStartFilter}
    />
  );
  const isBelow = changeFilterInSecondItem && secondItemComponent !== undefined;
  return (
    <>
      <BrandDirectBanner brandDirectDetails={brandDirectDetails} />
      <GoodsList
        endDesc
        {...grid}
        dataList={goodsList}
        total={goodsListResponse?.pagination?.totalResults ?? goodsList?.length}
        autoColumns={autoColumns}
        nexoClickSearchResultDetail={nexoClickSearchResultDetail}
        filter={changeFilterInSecondItem ? undefined : bar}
        secondItemComponent={
          isBelow ? (
            <View style={{ backgroundColor: palette.page }}>
              {secondItemComponent}
              {bar}
            </View>
          ) : (
            secondItemComponent
          )
        }
        ListEmptyComponent={
          matchesNothing ? (
            <Notice
              image={Images.emptyList}
              title={I18n.t('filter.matchesNothing')}
              label={I18n.t('filter.change')}
              onPress={onStartFilter}
            />
          ) : (
            grid.ListEmptyComponent
          )
        }
        onLoadMore={() => onLoadMore?.(withPlace(chosen))}
      />
      {!noFilter && !hideFilter && (
        <FilterManagerInPane
          _ref={setFilterManager}
          cameFrom={cameFrom}
          query={queryOf(orgData ?? orgGoodsListResponse ?? goodsListResponse)}
          initialQuery={firstQuery}
          currentStoreCode={currentStoreCode}
          ignoreSort={ignoreSort}
          filterOOS={filterOOS}
          rankingRequestOptions={rankingRequestOptions}
          onApply={onApply}
          getGoodListSuccess={getGoodListSuccess}
          onCompleted={onCompleted}
          setQueryCallback={setQueryCallback}
        />
      )}
    </>
  );
}
