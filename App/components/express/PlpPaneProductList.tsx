import { useIsFocused } from '@react-navigation/native';
import { useMemo, useState, type ComponentProps } from 'react';
import { useSelector } from 'react-redux';
import EmptyList from '@/components/kit/EmptyList';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { ListLoading } from '@/components/loading/ListLoading';
import { ExpressProductCard } from '@/components/product/ExpressProductCard';
import { usePlpPdpSplitPane } from '@/components/split/pane';
import { getPlpCardWidth, PLP_NUM_COLUMNS } from '@/components/theme/ResponsiveLayout';
import { I18n } from '@/i18n';
import { FilterSortViewStyle, ProductList, type FilterSortBarProps, type ProductListProps } from '@/library';
import { getProductListBaseSetting } from '@/services/product/searchClient';
import { expressStore } from '@/store/cart/selectors';
import { DeliveryModeType } from '@/utils/cart/modes';
import { ExpressProductListLoading } from './ExpressProductListLoading';
import { ExpressProductListSortAndFilterBar } from './ExpressProductListSortAndFilterBar';
import { getFilterConfig } from './getFilterConfig';
import { PlpTotalResult } from './PlpTotalResult';
import { createStickyBars } from './stickyBars';

type Config = ComponentProps<typeof ExpressProductCard>['config'];
type List = ProductListProps<Config>;

interface Props extends Omit<Partial<List>, 'source'>, Pick<List, 'source'> {
  /** What kind of list it is: some can be narrowed by category too. */
  cameFrom: string;
  /** Where the bar with sorting and filter goes; nowhere when this is null. */
  barPlace?: FilterSortViewStyle | null;
  /** Told when products go under the bars. */
  bars?: ReturnType<typeof createStickyBars>;
}

const settings = {
  ...getProductListBaseSetting(),
  apiPageSize: 10,
  defaultSortValue: 'bestSeller',
  itemLeftRightSpacing: 8,
  itemTopBottomSpacing: 8,
  flatListPadding: { padding: 10, onlyApplyInProduct: true },
  ProductComponent: ExpressProductCard,
  loadingComponent: {
    LoadingComponent: () => ExpressProductListLoading(true),
    isCoverProductList: true,
    dataUpdateReLoading: true,
  },
  isDisableVerticalScrollIndicator: true,
  renderFailure: (retry) => <NetErrorButton onPress={retry} style={{ paddingTop: 80 }} />,
} satisfies Partial<List>;

/** The store whose products are listed. A list that is covered, or whose shopper is leaving, stays as it was. */
function useStore() {
  const isFocused = useIsFocused();
  const now = useSelector(expressStore);
  const [store, setStore] = useState(now);
  if (isFocused && now && now !== store) setStore(now);
  return store;
}

/** What stands for the next products. */
function More() {
  const { numColumns, listWidth = 0 } = usePlpPdpSplitPane();
  const cardWidth = numColumns && getPlpCardWidth(listWidth, numColumns);
  return <ListLoading hasMore isProductPlaceHolder numColumns={numColumns} cardWidth={cardWidth} />;
}

/** The products of any express page. All settings of the library's list can be given, and come before those here. */
export function PlpPaneProductList({
  cameFrom,
  barPlace = FilterSortViewStyle.inItemOnContentHeader,
  bars: given,
  addOnApiParam = '',
  addCustomComponent,
  getTotalProductLength,
  ...props
}: Props) {
  const { numColumns = PLP_NUM_COLUMNS, listWidth } = usePlpPdpSplitPane();
  const store = useStore();
  const [own] = useState(createStickyBars);
  const bars = given ?? own;
  const [total, setTotal] = useState<number>();
  const view = useMemo(() => {
    const Bar = (bar: FilterSortBarProps) => <ExpressProductListSortAndFilterBar ref={bars.hold} props={bar} />;
    return {
      ...getFilterConfig(),
      FilterSortTopBarComponent: Bar,
      type: barPlace ?? undefined,
      filterSortCustomConfig: { cameFrom },
      getCallApiLoadingFromReRender: true,
    };
  }, [bars, barPlace, cameFrom]);
  const rows = useMemo(
    // Of rows with the same place, the last one stands on top.
    () => [...(addCustomComponent ?? []), { index: 0, component: <PlpTotalResult totalProductLength={total} /> }],
    [addCustomComponent, total],
  );
  return (
    <ProductList<Config>
      {...settings}
      addOnApiParam={`&curr=HKD&deliveryMode=${DeliveryModeType.HDE}${addOnApiParam}${store ? `&storeNumber=${store}` : ''}`}
      listWidth={listWidth}
      itemDisplayType={{ columns: numColumns }}
      setFilterSortView={view}
      addCustomComponent={rows}
      getTotalProductLength={(length) => {
        setTotal(length);
        getTotalProductLength?.(length);
      }}
      ScrollToEndLoadingComponent={<More />}
      AllDataCompleteComponent={<ListLoading endDesc />}
      APINoDataComponent={<EmptyList showImage emptyWord={I18n.t('emptyList.noItem')} />}
      otherProps={{ viewabilityConfig: { itemVisiblePercentThreshold: 15 }, onViewableItemsChanged: bars.follow }}
      {...props}
    />
  );
}
