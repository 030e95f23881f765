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

/** What the host loads its list with. */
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
  /** The answer before anything was ticked. */
  orgGoodsListResponse?: ProductSearchResult;
  orgData?: ProductSearchResult;
  /** The list's name in the store. */
  goodListCurrentCode?: string;

  filterType?: string;
  /** The category, the brand, the promotion or the words that were looked for. */
  filterValue?: string;
  subCategoryCode?: string;
  selectedCategoryCode?: string;
  isPromo?: boolean;
  searchType?: string;
  /** The photo that was searched with. */
  base64?: string;
  originalKeyword?: string;
  alternativeKeyword?: string;

  noInitSortType?: boolean;
  /** Draws no bar at all. */
  noFilter?: boolean;
  hideFilter?: boolean;
  showSortModal?: boolean;
  /** How the list is sorted, where its host knows. */
  filterData?: { sortType?: string };
  keywordRedirectUrl?: string;
  secondItemComponent?: ReactNode;
  /** Pages of brands that the words name. */
  brandDirectDetails?: readonly BrandShortcut[];
  /** Puts the bar below the second item instead of above it. */
  changeFilterInSecondItem?: boolean;

  onChangeSorterFilter?: (params: SorterFilterParams) => void;
  onLoadMore?: (params: SorterFilterParams) => void;
}

const queryOf = (response?: ProductSearchResult) => response?.currentQuery?.query?.value;

function searchTypeOf({ cameFrom, filterType }: SorterFilterGoodsListProps) {
  if (cameFrom === 'imageSearch') return 'imageSearch';
  return filterType === TypeOfItemFilter.Search ? 'textSearch' : 'CLPCategoeySearch';
}

/** What a tap on a product tells the recommendation service of the list around it. */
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

/** A grid of products with a bar to sort and narrow it. It loads nothing itself: its host does, when it is told to. */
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
  /** A tap that comes before the products opens the filter once they are there, unless the shopper has left by then. */
  const isAwaited = useRef(false);
  const onStartFilter = () => {
    isAwaited.current = !goodsListResponse;
    if (goodsListResponse) filterManager?.show(goodsListResponse, orgGoodsListResponse, goodListCurrentCode);
  };
  const startLate = useEffectEvent(() => {
    if (isAwaited.current) onStartFilter();
  });
  useEffect(() => startLate(), [goodsListResponse]);
  useFocusEffect(useCallback(() => () => void (isAwaited.current = false), []));
  // Without filters there is no button that opens an empty pane.
  const whole = orgGoodsListResponse ?? goodsListResponse;
  const hasNoOptions = whole !== undefined && paneFacets(whole.facets, cameFrom).length === 0;
  const canFilter = !noFilter && !hideFilter && !hasNoOptions;
  // The ticked values can match nothing once the cart goes elsewhere.
  const matchesNothing =
    canFilter && goodsListResponse?.pagination?.totalResults === 0 && goodsListResponse !== orgGoodsListResponse;
  // A search that was started within something, such as a category, stays within it.
  const [firstQuery, setFirstQuery] = useState(initialQuery);
  if (initialQuery && initialQuery !== firstQuery) setFirstQuery(initialQuery);
  const autoColumns = useDuoLayoutEnabled();
  const nexoClickSearchResultDetail = useSearchDetail(props, sort.type);

  const viewed = useState({ goodsList, searchType })[0];
  useEffect(() => {
    if (viewed.searchType) FAEventLogger.sendScanSearchViewItemListEventLog(viewed.goodsList, viewed.searchType);
  }, [viewed]);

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
      // Words are searched in a store as they are in the whole shop.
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
              picture={Images.emptyList}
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
