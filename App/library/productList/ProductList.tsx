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
export type ProductListHandle = Pick<
  Controller,
  'onResetData' | 'manualSetIsPaginationFinish' | 'onCallValueQuery' | 'manualSetLoadingStatus' | 'reInit'
> & { callNextPage: () => void; scrollToIndex: FlashListRef<Row>['scrollToIndex'] };

const { ProductData, CustomComponent, headerFilter, filterHeader } = FlatListDataType;

/** The key of a product row contains the query, so that a new query remounts the row. */
function keyOf({ key, data }: Row, place: number, query: string, version: number) {
  const has = (type: FlatListDataType) => data.slice(0, 2).some((item) => item.type === type);
  if (has(ProductData)) return `${query.replaceAll(':', '')}${key}`;
  if (has(CustomComponent)) return `${key}${version}`;
  if (has(headerFilter)) return `${key}_${place}_headerFilter`;
  return has(filterHeader) ? `${key}_${place}_filterHeader` : `${key}_${place}`;
}

/** A product list. Its cards, headers, filter bar and notices are supplied by the caller. */
export function ProductList<Config = unknown, SectionConfig = unknown>({
  ref,
  ...props
}: ProductListProps<Config, SectionConfig> & { ref?: Ref<ProductListHandle> }) {
  const list = useProductListController(props);
  const { flatListData: rows, flatProps, currentQueryText, addCustomComponentVersion, contentHeaderVersion } = list;
  const { setFilterSortView: view, itemDisplayType, contentHeader, SectionComponent, loadingComponent } = props;
  useImperativeHandle(ref, () => ({
    onResetData: list.onResetData,
    callNextPage: list.focusCallOnEndReach,
    manualSetIsPaginationFinish: list.manualSetIsPaginationFinish,
    onCallValueQuery: list.onCallValueQuery,
    manualSetLoadingStatus: list.manualSetLoadingStatus,
    reInit: list.reInit,
    scrollToIndex: async (place) => list.flatListRef.current?.scrollToIndex(place),
  }));

  // The bar and the popups ignore the cards' `Config`, so its type can be dropped.
  const plain = props as unknown as ProductListProps;
  const bar = <FilterSortBar props={plain} list={list} />;
  const isSliding = hasSlidingBar(view);
  const header = (
    <>
      {isSliding && <View style={{ height: view?.animationBar?.barHeight }} />}
      {props.header}
      {view?.type === FilterSortViewStyle.headerBottom && bar}
    </>
  );
  const footer = (
    <>
      {list.hasFailed && props.renderFailure?.(list.retry)}
      {props.footer}
    </>
  );

  const drawItem = (item: RowItem, place: number): ReactNode => {
    switch (item.type) {
      case FlatListDataType.ProductData:
        return <Cell {...{ item, place, props, list }} />;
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
  const drawRow = (row: Row, place: number) => (
    <View style={row.data.length > 0 ? styles.row : styles.nothing}>
      {row.data.map((item, column) => (
        // An item that takes up a whole row is as wide as the list.
        <View key={column} style={item.isLeft && item.isRight && item.type !== ProductData && styles.whole}>
          {drawItem(item, place)}
        </View>
      ))}
    </View>
  );
  // When a covered list has become shorter, `FlashList` still asks for rows that are gone.
  const keyAt = (row: Row | undefined, place: number) =>
    row ? keyOf(row, place, currentQueryText, addCustomComponentVersion) : `gone ${place}`;

  const isWaiting = !list.dataInitSuccess && loadingComponent;
  if (isWaiting && !loadingComponent.isCoverProductList) return <loadingComponent.LoadingComponent />;
  return (
    <View style={[styles.list, props.style ?? (!itemDisplayType?.horizontal && styles.fill)]}>
      {view?.type === FilterSortViewStyle.onTop && !isSliding && bar}
      {props.scrollViewMode ? (
        <>
          {header}
          <ScrollView style={styles.whole} {...flatProps} horizontal={Boolean(flatProps.horizontal)}>
            <View style={styles.wrapped}>
              {rows.map((row, place) => (
                <Fragment key={keyAt(row, place)}>{drawRow(row, place)}</Fragment>
              ))}
            </View>
          </ScrollView>
        </>
      ) : (
        <ScrollPositionKeeper>
          <FlashList<Row>
            ref={list.flatListRef}
            data={rows}
            renderItem={({ item, index }) => drawRow(item, index)}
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
      <Popups props={plain} list={list} />
      {isWaiting && (
        <View style={StyleSheet.absoluteFill}>
          <loadingComponent.LoadingComponent />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { overflow: 'hidden' },
  fill: { flex: 1 },
  row: { flexDirection: 'row' },
  whole: { width: '100%' },
  nothing: { width: 1, height: 1 },
  wrapped: { flexDirection: 'row', flexWrap: 'wrap' },
  bar: { position: 'absolute', top: 0, left: 0, right: 0 },
});
