import { createContext, useContext, useMemo, useRef, useState, type ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import EmptyList from '@/components/kit/EmptyList';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { ListLoading } from '@/components/loading/ListLoading';
import { ExpressProductCard } from '@/components/product/ExpressProductCard';
import { usePlpPdpSplitPane } from '@/components/split/pane';
import { usePlpSelectedCardAnchor } from '@/components/split/usePlpSelectedCardAnchor';
import { getPlpCardWidth, PLP_NUM_COLUMNS } from '@/components/theme/ResponsiveLayout';
import { centeredPage, PAGE_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { FilterSortViewStyle, ProductSourceType } from '@/library/productList/enums';
import { ProductList, type ProductListHandle } from '@/library/productList/ProductList';
import type { FilterSortBarProps, ProductListProps } from '@/library/productList/types';
import { getProductListBaseSetting } from '@/services/product/searchClient';
import { DeliveryModeType } from '@/utils/cart/modes';
import { getPlpCardItemCode } from '@/utils/listing/cells';
import { ExpressProductListLoading } from './ExpressProductListLoading';
import { ExpressProductListSortAndFilterBar } from './ExpressProductListSortAndFilterBar';
import { getFilterConfig } from './getFilterConfig';
import { PlpTotalResult } from './PlpTotalResult';
import { createStickyBars } from './stickyBars';
import { useExpressStore } from './useExpressStore';

type Config = ComponentProps<typeof ExpressProductCard>['config'];
type List = ProductListProps<Config>;
type Bars = ReturnType<typeof createStickyBars>;

interface Props extends Omit<Partial<List>, 'source'>, Pick<List, 'source'> {
  /** The kind of list. Some can also be filtered by category. */
  cameFrom: string;
  /** Notified when products scroll under the bars. */
  bars?: Bars;
}

/** The layout and request settings of these lists. Seller pages use them, too. */
export const plpSettings = {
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
  // The sort and filter bar.
  stickyHeaderIndices: [1],
  isDisableVerticalScrollIndicator: true,
  renderFailure: (retry) => <NetErrorButton onPress={retry} style={styles.failure} />,
} satisfies Partial<List>;

/**
 * Data for the components between the products. The library needs elements that stay the same, so these read their data
 * from here.
 */
const Contents = createContext<{ total?: number; registerBar?: Bars['register'] }>({});

const Bar = (props: FilterSortBarProps) => (
  <ExpressProductListSortAndFilterBar ref={useContext(Contents).registerBar} props={props} />
);
function Total() {
  const { total } = useContext(Contents);
  return total === undefined ? null : <PlpTotalResult totalProductLength={total} />;
}
const totalRow = { index: 0, component: <Total /> };

const styles = StyleSheet.create({ failure: { paddingTop: 80 }, edge: { height: 1 } });
/** With nothing above it, the bar would be sticky from the start, and so appear twice. */
const edge = <View style={styles.edge} />;

/** A placeholder for the next products. */
export function NextProductsPlaceholder() {
  const { numColumns, listWidth = 0 } = usePlpPdpSplitPane();
  const cardWidth = numColumns && getPlpCardWidth(Math.min(listWidth, PAGE_WIDTH), numColumns);
  return <ListLoading hasMore isProductPlaceHolder numColumns={numColumns} cardWidth={cardWidth} />;
}

/** The product list of all express pages. Props for the library's list override the settings here. */
export function PlpPaneProductList({
  cameFrom,
  bars: listBars,
  addOnApiParam = '',
  addCustomComponent,
  ...props
}: Props) {
  const { numColumns = PLP_NUM_COLUMNS, listWidth } = usePlpPdpSplitPane();
  const store = useExpressStore();
  const [stickyBars] = useState(createStickyBars);
  const bars = listBars ?? stickyBars;
  const [total, setTotal] = useState<number>();
  const isOverview = props.source.type === ProductSourceType.multiSectionQueryOrSearch;
  const rows = useMemo(
    // Of rows with the same index, the last one is on top.
    () => [...(addCustomComponent ?? []), ...(isOverview ? [] : [totalRow])],
    [isOverview, addCustomComponent],
  );
  // When a product opens beside the list, the list gets fewer columns. The product's card stays visible.
  const list = useRef<ProductListHandle>(null);
  const [itemCodes, setItemCodes] = useState<readonly string[]>([]);
  const leadingRows = rows.length + 1;
  const anchor = usePlpSelectedCardAnchor({ listRef: list, itemCodes, numColumns, leadingRows });
  const contents = useMemo(() => ({ total, registerBar: bars.register }), [total, bars]);
  const storeQuery = `&deliveryMode=${DeliveryModeType.HDE}${store ? `&storeNumber=${store}` : ''}`;
  return (
    <Contents value={contents}>
      <ProductList<Config>
        ref={list}
        {...plpSettings}
        addOnApiParam={`&curr=HKD${storeQuery}${addOnApiParam}`}
        listWidth={listWidth && Math.min(listWidth, PAGE_WIDTH)}
        itemDisplayType={{ columns: numColumns }}
        setFilterSortView={{
          ...getFilterConfig(),
          FilterSortTopBarComponent: Bar,
          type: FilterSortViewStyle[props.contentHeader ? 'inContentHeaderBottom' : 'inItemOnContentHeader'],
          filterSortCustomConfig: { cameFrom },
          getCallApiLoadingFromReRender: true,
        }}
        addCustomComponent={rows}
        ScrollToEndLoadingComponent={<NextProductsPlaceholder />}
        AllDataCompleteComponent={<ListLoading endDesc />}
        APINoDataComponent={<EmptyList showImage emptyWord={I18n.t('emptyList.noItem')} />}
        otherProps={{
          contentContainerStyle: centeredPage,
          viewabilityConfig,
          onViewableItemsChanged(seen) {
            bars.onViewableItemsChanged(seen);
            anchor.listProps?.onViewableItemsChanged(seen);
          },
          onScrollBeginDrag: anchor.onUserScrollBegin,
        }}
        onProductsChange={(products) => setItemCodes(products.map(getPlpCardItemCode))}
        {...props}
        header={props.header ?? edge}
        getTotalProductLength={(length) => {
          setTotal(length);
          props.getTotalProductLength?.(length);
        }}
      />
    </Contents>
  );
}

const viewabilityConfig = { itemVisiblePercentThreshold: 15 };
