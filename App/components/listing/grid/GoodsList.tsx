import { FlashList, type FlashListRef, type ListRenderItemInfo } from '@shopify/flash-list';
import {
  createContext,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
  type PropsWithChildren,
  type ReactNode,
} from 'react';
import {
  Keyboard,
  StyleSheet,
  View,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { ScrollPositionKeeper } from '@/components/kit/ScrollPositionKeeper';
import { ListLoading } from '@/components/loading/ListLoading';
import { usePlpSelectedCardAnchor } from '@/components/split/usePlpSelectedCardAnchor';
import { palette } from '@/components/theme';
import { getPlpCardWidth } from '@/components/theme/ResponsiveLayout';
import { centeredPage, PAGE_WIDTH, PaneWidthContext, usePaneWidth } from '@/components/theme/windowLayout';
import { getPlpCardItemCode } from '@/utils/listing/cells';
import { productRows, padHeadingRows, type ProductRow } from '@/utils/listing/rows';
import { isHeading, GridRow, type SharedCardProps, type Cell } from './GridRow';
import type { ChangeCategory, Cover } from './NonProductCell';
import { ProductCountLine } from './ProductCountLine';
import { useGridLayout, type GridLayoutProps } from './useGridLayout';
import { useWishlistSheet } from './useWishlistSheet';

type ScrollHandler = (event: NativeSyntheticEvent<NativeScrollEvent>) => void;

/** Full-width rows with one element each. The row objects stay the same while their content changes. */
const bands = {
  header: { band: 'header' },
  filter: { band: 'filter' },
  addOn: { band: 'addOn' },
  total: { band: 'total' },
} as const;
type Band = keyof typeof bands;
type Row = (typeof bands)[Band] | ProductRow<Cell>;
const Contents = createContext<Partial<Record<Band | 'pinned', ReactNode>>>({});
function BandContent({ band, isPinned }: { band: Band; isPinned: boolean }) {
  const contents = useContext(Contents);
  return (
    <PaneWidthContext value={Math.min(usePaneWidth(), PAGE_WIDTH)}>
      <View style={isPinned && styles.pinned}>
        {isPinned && contents.pinned}
        {contents[band]}
      </View>
    </PaneWidthContext>
  );
}

export type GridHandle = FlashListRef<Row>;

type Given = Omit<SharedCardProps, 'setShowModal' | 'setItemCode' | 'setCurrentItem'>;
export interface GoodsListProps extends GridLayoutProps, Given {
  dataList?: readonly Cell[];
  /** An image before the products, with its link. */
  cover?: Cover;
  itemCode?: string;
  onChangeCategory?: ChangeCategory;

  ListHeaderComponent?: () => ReactNode;
  /** A row that stays on top while the products scroll. */
  filter?: ReactNode;
  /** Appears above `filter` once the header has scrolled away. */
  renderCategoryBar?: () => ReactNode;
  /** Another row below `filter`. With `secondItemFix`, this one stays on top instead. */
  secondItemComponent?: ReactNode;
  secondItemFix?: boolean;
  /** The image of a redemption offer. If there is one, the header stays on top. */
  zuduRedemptionsItem?: string;
  ListEmptyComponent?: ReactNode;

  total?: number;
  cameFrom?: string;
  name?: string;
  selectedSuggestFlgshipStore?: string;
  endDesc?: boolean;
  notSearch?: boolean;

  hasMore?: boolean;
  onLoadMore?: () => void;
  /** The next page could not be loaded. */
  hasLoadMoreFailed?: boolean;
  onEndReachedThreshold?: number;
  /** How many further pages to load in advance. */
  preloadPages?: number;

  scrollEnabled?: boolean;
  onScroll?: ScrollHandler;
  onScrollEndDrag?: ScrollHandler;
  onMomentumScrollEnd?: ScrollHandler;
  customOnScrollBeginDrag?: ScrollHandler;
  onListRef?: (list: GridHandle | null) => void;
  style?: ViewStyle;
  contentStyle?: StyleProp<ViewStyle>;
}

const noItems: readonly never[] = [];
const blank: Cell = { _type: 'blank' };
/** Roughly how many screens a page of products fills. */
const PAGE = 2;
/** How far ahead of the viewport rows are rendered, in points. */
const RENDER_AHEAD = 700;

/** When the list has become shorter, `FlashList` still asks for rows that are gone. */
const typeOf = (row?: Row) => {
  if (row && 'band' in row) return row.band;
  return isHeading(row?.products[0]) ? 'heading' : 'products';
};

/** On phones, `FlashList` pins its sticky row too early if there is anything above it in its parent. */
const Frame = ({ children }: PropsWithChildren) => (
  <View style={styles.frame}>
    <ScrollPositionKeeper>{children}</ScrollPositionKeeper>
  </View>
);

/** Reuses the existing rows when products are added. */
function useRows(products: readonly Cell[], columns: number) {
  const [appendRows] = useState(() => {
    let rows: readonly ProductRow<Cell>[] = noItems;
    return (list: readonly Cell[], width: number) => (rows = productRows(list, width, rows));
  });
  return useMemo(() => appendRows(products, columns), [appendRows, products, columns]);
}

/** The product grid of listings, searches and recommendations. */
export function GoodsList({
  dataList = noItems,
  cover,
  itemCode,
  onChangeCategory,
  ListHeaderComponent,
  renderCategoryBar,
  filter,
  secondItemComponent,
  secondItemFix,
  zuduRedemptionsItem,
  ListEmptyComponent,
  total,
  cameFrom,
  name,
  selectedSuggestFlgshipStore,
  endDesc,
  notSearch,
  hasMore = false,
  onLoadMore,
  hasLoadMoreFailed = false,
  onEndReachedThreshold = 0.5,
  preloadPages = 0,
  customOnScrollBeginDrag,
  onListRef,
  style,
  contentStyle,
  listWidth,
  numColumns,
  autoColumns,
  itemListData,
  uxcamEventLabel,
  nexo,
  nexoClickSearchResultDetail,
  showHeart = true,
  ...scrolling
}: GoodsListProps) {
  const list = useRef<GridHandle>(null);
  const { columns, cardWidth, imageStyle, onLayout } = useGridLayout({ listWidth, numColumns, autoColumns });
  const cells = useMemo<readonly Cell[]>(
    () =>
      cover ? [{ _type: 'cover', ...cover, id: itemCode }, ...dataList] : padHeadingRows(dataList, columns, blank),
    [cover, itemCode, dataList, columns],
  );
  const cellsBefore = cover ? 1 : 0;
  const lines = useRows(cells, columns);
  const hasAddOn = secondItemComponent !== undefined && secondItemComponent !== null;
  const leadingRows = hasAddOn ? 4 : 3;

  const rows = useMemo<readonly Row[]>(
    () => [bands.header, bands.filter, ...(hasAddOn ? [bands.addOn] : []), bands.total, ...lines],
    [hasAddOn, lines],
  );
  const { heartProps, sheet } = useWishlistSheet(showHeart, { itemListData, uxcamEventLabel, nexo });
  const cardProps = useMemo<SharedCardProps>(
    () => ({
      ...heartProps,
      showHeart,
      cameFrom,
      itemListData,
      uxcamEventLabel,
      nexo,
      nexoClickSearchResultDetail,
    }),
    [heartProps, showHeart, cameFrom, itemListData, uxcamEventLabel, nexo, nexoClickSearchResultDetail],
  );
  const renderRow = useCallback(
    ({ item, target }: ListRenderItemInfo<Row>) =>
      'band' in item ? (
        <BandContent band={item.band} isPinned={target === 'StickyHeader'} />
      ) : (
        <GridRow row={item} {...{ columns, imageStyle, place: cardProps, cellsBefore, onChangeCategory }} />
      ),
    [columns, imageStyle, cardProps, cellsBefore, onChangeCategory],
  );

  const itemCodes = useMemo(() => cells.map((cell) => getPlpCardItemCode(cell)), [cells]);
  const anchor = usePlpSelectedCardAnchor({ listRef: list, itemCodes, numColumns: columns, leadingRows });
  const giveHandle = useRef(onListRef);
  useEffect(() => {
    giveHandle.current?.(list.current);
  }, []);

  // The filter is the second row, and the add-on the third.
  const pinnedRow = secondItemFix && hasAddOn ? 2 : 1;
  const sticky = zuduRedemptionsItem ? 0 : pinnedRow;
  const stickyHeaderIndices = useMemo(() => [sticky], [sticky]);
  const contents = {
    header: ListHeaderComponent?.(),
    filter,
    pinned: renderCategoryBar?.(),
    addOn: secondItemComponent,
    total: <ProductCountLine {...{ total, cameFrom, name, selectedSuggestFlgshipStore }} />,
  };
  return (
    <Contents value={contents}>
      <Frame>
        <FlashList<Row>
          {...scrolling}
          ref={list}
          data={rows}
          renderItem={renderRow}
          keyExtractor={(_, index) => `GoodsList-${index}`}
          getItemType={typeOf}
          stickyHeaderIndices={stickyHeaderIndices}
          maintainVisibleContentPosition={{ disabled: true }}
          drawDistance={RENDER_AHEAD}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          onScrollBeginDrag={(event) => {
            Keyboard.dismiss();
            anchor.onUserScrollBegin();
            customOnScrollBeginDrag?.(event);
          }}
          onEndReachedThreshold={onEndReachedThreshold + preloadPages * PAGE}
          onEndReached={() => {
            if (hasMore && dataList.length > 0) onLoadMore?.();
          }}
          onLayout={onLayout}
          ListFooterComponent={
            <>
              {dataList.length === 0 && ListEmptyComponent}
              {hasLoadMoreFailed ? (
                <NetErrorButton onPress={onLoadMore} style={styles.retry} />
              ) : (
                <ListLoading
                  hasMore={hasMore}
                  endDesc={endDesc && dataList.length > 0}
                  isProductPlaceHolder
                  numColumns={columns}
                  cardWidth={Math.min(cardWidth, getPlpCardWidth(PAGE_WIDTH, columns))}
                  style={{ minHeight: notSearch ? 0 : 100 }}
                />
              )}
            </>
          }
          style={{ ...styles.list, ...style }}
          contentContainerStyle={[centeredPage, contentStyle]}
          {...anchor.listProps}
        />
      </Frame>
      {sheet}
    </Contents>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  list: { backgroundColor: palette.page },
  pinned: { ...centeredPage, backgroundColor: palette.page },
  retry: { paddingTop: 60, paddingBottom: 60 },
});
