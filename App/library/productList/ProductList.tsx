/*
 * Draws the rows that `useProductListController` builds from the caller's props. Each row holds
 * typed cells, and `renderItem` turns a cell into a card, section header, filter bar, notice or
 * the caller's own element. The rows go into a recycling `FlashList` or, in scroll view mode, a
 * plain `ScrollView` that mounts them all. Query, loading and popup state live in the controller,
 * which the bar, the cells and the popups share, and a ref exposes some of its actions to the
 * screen.
 */
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { Fragment, useImperativeHandle, type ReactElement, type ReactNode, type Ref } from 'react';
import { Animated, ScrollView, StyleSheet, View } from 'react-native';
import { ScrollPositionKeeper } from '@/components/kit/ScrollPositionKeeper';
import { FilterSortViewStyle, FlatListDataType } from './enums';
import { Cell, FilterSortBar, Popups } from './parts';
import type { Row, RowItem } from './rows';
import type { ProductListProps, SectionHeader } from './types';
import { hasSlidingBar } from './useFilterBar';
import { useProductListController } from './useProductListController';

type Controller = ReturnType<typeof useProductListController>;
/**
 * `callNextPage` and `scrollToIndex` are listed apart because they do not carry the controller's
 * own names.
 */
export type ProductListHandle = Pick<
  Controller,
  'onResetData' | 'manualSetIsPaginationFinish' | 'onCallValueQuery' | 'manualSetLoadingStatus' | 'reInit'
> & { callNextPage: () => void; scrollToIndex: FlashListRef<Row>['scrollToIndex'] };

const { ProductData, CustomComponent, headerFilter, filterHeader } = FlatListDataType;

/** The key of a product row contains the query, so that a new query remounts the row. */
function keyOf({ key, data }: Row, index: number, query: string, version: number) {
  // The type is looked for in the first two cells, and the checks run in order, so a row with a
  // product among them is keyed as a product row even if it holds a custom component as well.
  const hasType = (type: FlatListDataType) => data.slice(0, 2).some((item) => item.type === type);
  // For the query `a:b` and the row key `r1` this gives `abr1`.
  if (hasType(ProductData)) return `${query.replaceAll(':', '')}${key}`;
  // A new version changes the key, so the caller's component is mounted afresh and loses its
  // state.
  if (hasType(CustomComponent)) return `${key}${version}`;
  if (hasType(headerFilter)) return `${key}_${index}_headerFilter`;
  return hasType(filterHeader) ? `${key}_${index}_filterHeader` : `${key}_${index}`;
}

/** A product list. Its cards, headers, filter bar and notices are supplied by the caller. */
export function ProductList<Config = unknown, SectionConfig = unknown>({
  ref,
  ...props
}: ProductListProps<Config, SectionConfig> & { ref?: Ref<ProductListHandle> }) {
  const list = useProductListController(props);
  const { flatListData: rows, flatProps, currentQueryText, addCustomComponentVersion, contentHeaderVersion } = list;
  const { setFilterSortView: view, itemDisplayType, contentHeader, SectionComponent, loadingComponent } = props;
  // There is no dependency list, so the handle is rebuilt after each render and its methods are
  // those of the latest one.
  useImperativeHandle(ref, () => ({
    onResetData: list.onResetData,
    callNextPage: list.focusCallOnEndReach,
    manualSetIsPaginationFinish: list.manualSetIsPaginationFinish,
    onCallValueQuery: list.onCallValueQuery,
    manualSetLoadingStatus: list.manualSetLoadingStatus,
    reInit: list.reInit,
    // The ref is empty in scroll view mode and before the list is mounted; the promise then
    // resolves without any scrolling.
    scrollToIndex: async (position) => list.flatListRef.current?.scrollToIndex(position),
  }));

  // The bar and the popups ignore the cards' `Config`, so its type can be dropped.
  const controllerProps = props as unknown as ProductListProps;
  // One element serves all the places where the bar can go; the view style decides which of them
  // shows it.
  const bar = <FilterSortBar props={controllerProps} list={list} />;
  const isSliding = hasSlidingBar(view);
  // A sliding bar floats above the list, so an empty block of its height keeps it from covering
  // the first rows.
  const header = (
    <>
      {isSliding && <View style={{ height: view?.animationBar?.barHeight }} />}
      {props.header}
      {view?.type === FilterSortViewStyle.headerBottom && bar}
    </>
  );
  // The failure element gets `retry` to call and stands before the caller's footer, below the rows
  // already loaded.
  const footer = (
    <>
      {list.hasFailed && props.renderFailure?.(list.retry)}
      {props.footer}
    </>
  );

  // What `data` holds depends on `type`, which is why it is cast in each case. The loading, end
  // and empty notices carry no content of their own: they are elements from the props, and a
  // missing one leaves its cell empty.
  const renderItem = (item: RowItem, index: number): ReactNode => {
    switch (item.type) {
      case FlatListDataType.ProductData:
        return <Cell {...{ item, place: index, props, list }} />;
      case FlatListDataType.sectionHeader:
        return (
          SectionComponent && <SectionComponent {...(item.data as SectionHeader)} config={props.sectionCustomConfig} />
        );
      case FlatListDataType.CustomComponent:
        return item.data as ReactElement;
      case FlatListDataType.Header:
        return contentHeader;
      case FlatListDataType.filter:
        return bar;
      case FlatListDataType.headerFilter:
        return <View>{[<Fragment key="header">{contentHeader}</Fragment>, <Fragment key="bar">{bar}</Fragment>]}</View>;
      case FlatListDataType.filterHeader:
        return <View>{[<Fragment key="bar">{bar}</Fragment>, <Fragment key="header">{contentHeader}</Fragment>]}</View>;
      case FlatListDataType.Loading:
        return props.ScrollToEndLoadingComponent;
      case FlatListDataType.end:
        return props.AllDataCompleteComponent;
      case FlatListDataType.noData:
        return props.APINoDataComponent;
      case FlatListDataType.firstTimeLoading:
        return props.FirstTimeScrollToEndLoadingComponent;
      case FlatListDataType.Init:
      case FlatListDataType.NullContent:
        return null;
    }
  };
  // A row without cells keeps a size of one point instead of collapsing to nothing.
  const renderRow = (row: Row, rowIndex: number) => (
    <View style={row.data.length > 0 ? styles.row : styles.nothing}>
      {row.data.map((item, column) => (
        // An item that takes up a whole row is as wide as the list.
        <View key={column} style={item.isLeft && item.isRight && item.type !== ProductData && styles.whole}>
          {renderItem(item, rowIndex)}
        </View>
      ))}
    </View>
  );
  // When a covered list has become shorter, `FlashList` still asks for rows that are gone.
  const keyAt = (row: Row | undefined, index: number) =>
    row ? keyOf(row, index, currentQueryText, addCustomComponentVersion) : `gone ${index}`;

  // Stays falsy when the caller gives no loading component, and the list is then shown from the
  // start.
  const isWaiting = !list.dataInitSuccess && loadingComponent;
  // Without `isCoverProductList`, nothing of the list is mounted until the first data has arrived,
  // not even the header. With it, the list is mounted at once and the loading component is laid
  // over it.
  if (isWaiting && !loadingComponent.isCoverProductList) return <loadingComponent.LoadingComponent />;
  // Later children lie on top: the sliding bar covers the rows, and the loading layer covers both.
  // For `FlashList`, `flatProps` may override the props written before it, but not the scroll
  // indicators after it. A horizontal list is not stretched to fill its parent unless `style` says
  // so.
  return (
    <View style={[styles.list, props.style ?? (!itemDisplayType?.horizontal && styles.fill)]}>
      {view?.type === FilterSortViewStyle.onTop && !isSliding && bar}
      {props.scrollViewMode ? (
        <>
          {header}
          <ScrollView style={styles.whole} {...flatProps} horizontal={Boolean(flatProps.horizontal)}>
            <View style={styles.wrapped}>
              {rows.map((row, index) => (
                <Fragment key={keyAt(row, index)}>{renderRow(row, index)}</Fragment>
              ))}
            </View>
          </ScrollView>
        </>
      ) : (
        <ScrollPositionKeeper>
          <FlashList<Row>
            ref={list.flatListRef}
            data={rows}
            renderItem={({ item, index }) => renderRow(item, index)}
            getItemType={(row?: Row) => row?.data[0]?.type}
            ListHeaderComponent={header}
            ListFooterComponent={footer}
            keyExtractor={keyAt}
            extraData={{ contentHeaderVersion }}
            maintainVisibleContentPosition={{ disabled: true }}
            onEndReached={list.onEndReached}
            {...flatProps}
            showsVerticalScrollIndicator={list.isDisableVerticalScrollIndicator}
            showsHorizontalScrollIndicator={list.isDisableHorizontalScrollIndicator}
          />
        </ScrollPositionKeeper>
      )}
      {isSliding && (
        <Animated.View style={[styles.bar, { transform: [{ translateY: list.filterBarAnimation }] }]}>
          {bar}
        </Animated.View>
      )}
      <Popups props={controllerProps} list={list} />
      {isWaiting && (
        <View style={StyleSheet.absoluteFill}>
          <loadingComponent.LoadingComponent />
        </View>
      )}
    </View>
  );
}

/**
 * `overflow` hides the sliding bar once it has moved above the top edge of the list.
 */
const styles = StyleSheet.create({
  list: { overflow: 'hidden' },
  fill: { flex: 1 },
  row: { flexDirection: 'row' },
  whole: { width: '100%' },
  nothing: { width: 1, height: 1 },
  wrapped: { flexDirection: 'row', flexWrap: 'wrap' },
  bar: { position: 'absolute', top: 0, left: 0, right: 0 },
});
