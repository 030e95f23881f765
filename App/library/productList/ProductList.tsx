import { FlashList } from '@shopify/flash-list';
import { Fragment, useImperativeHandle, type ReactElement, type ReactNode, type Ref } from 'react';
import { Animated, ScrollView, StyleSheet, View } from 'react-native';
import type { Product } from '@/services/product/records';
import { KeepPlace } from '../KeepPlace';
import { FilterSortViewStyle, FlatListDataType } from './enums';
import { getItemSpaceProps, type Row, type RowItem } from './rows';
import type { ProductListProps, SectionHeader } from './types';
import { isBarSliding } from './useFilterBar';
import { useProductListController } from './useProductListController';

type Controller = ReturnType<typeof useProductListController>;
export type ProductListHandle = Pick<
  Controller,
  'onResetData' | 'manualSetIsPaginationFinish' | 'onCallValueQuery' | 'manualSetLoadingStatus' | 'reInit'
> & { callNextPage: () => void };

const { ProductData, CustomComponent, headerFilter, filterHeader } = FlatListDataType;

/** A new query draws its products anew. */
function keyOf({ key, data }: Row, place: number, query: string, version: number) {
  const has = (type: FlatListDataType) => data.slice(0, 2).some((item) => item.type === type);
  if (has(ProductData)) return `${query.replaceAll(':', '')}${key}`;
  if (has(CustomComponent)) return `${key}${version}`;
  if (has(headerFilter)) return `${key}_${place}_headerFilter`;
  return has(filterHeader) ? `${key}_${place}_filterHeader` : `${key}_${place}`;
}

function Cell<Config, SectionConfig>({
  item,
  place,
  props,
  list,
}: {
  item: RowItem;
  place: number;
  props: ProductListProps<Config, SectionConfig>;
  list: Controller;
}) {
  const { ProductComponent, itemDisplayType, flatListPadding, itemLeftRightSpacing, itemTopBottomSpacing } = props;
  const { isLeft, isRight } = item;
  const columns = itemDisplayType?.columns || 2;
  const horizontal = Boolean(itemDisplayType?.horizontal);
  const adjustIndex = place - list.firstProductIndex;
  const productListLength = list.flatListData.length;
  const card = (
    <ProductComponent
      {...{ columns, adjustIndex, horizontal, itemLeftRightSpacing, flatListPadding, productListLength }}
      {...(!horizontal && {
        itemTopBottomSpacing,
        ...(isLeft ? { isLeftItem: true } : isRight && { isRightItem: true }),
      })}
      data={item.data as Product}
      index={place}
      config={props.productCustomConfig}
    />
  );
  if (props.disableAutoProductWidthMargin) return card;
  const margins = getItemSpaceProps(
    horizontal,
    adjustIndex,
    productListLength,
    isLeft,
    isRight,
    columns,
    flatListPadding,
    itemLeftRightSpacing,
    itemTopBottomSpacing,
  );
  const [edge, middle] = list.productWidth;
  return <View style={[{ width: !horizontal && (isLeft || isRight) ? edge : middle }, margins]}>{card}</View>;
}

function FilterSortBar({ props, list }: { props: ProductListProps; list: Controller }) {
  const { setFilterSortView: view, source } = props;
  const Bar = view?.FilterSortTopBarComponent;
  if (!Bar || !list.apiData || !props.requestClient) return null;
  return (
    <Bar
      type={source.type}
      config={view}
      apiData={list.apiData}
      firstTimeApiData={list.firstTimeAPIData}
      selectedFilterNum={list.selectedFilterValue.length}
      callAPI={list.callAPI}
      onFilterBtnClick={() => list.onFilterBtnClick(true)}
      onSortBtnClick={() => list.onSortBtnClick(true)}
      onFilterApplyBtnClick={list.onFilterApplyBtnClick}
      onSortApplyBtnClick={list.onSortApplyBtnClick}
      saveSliderData={list.saveSliderData}
      selectedMinMaxRange={list.selectedMinMaxRange}
      totalMinMaxRange={list.totalMinMaxRange}
    />
  );
}

function Popups({ props: { setFilterSortView: view }, list }: { props: ProductListProps; list: Controller }) {
  const { FilterPopupComponent: Filter, SortPopupComponent: Sort, filterSortCustomConfig } = view ?? {};
  return (
    <>
      {Filter && list.apiData && list.filterPopupShow && (
        <Filter
          apiData={list.apiData}
          firstTimeApiData={list.firstTimeAPIData}
          firstTimeSelected={view?.firstTimeSelected}
          hiddenFilterItem={view?.hiddenFilterItem}
          setFilterItemToSlider={view?.setFilterItemToSlider}
          combineFilterItem={view?.combineFilterItem}
          filterSortCustomConfig={filterSortCustomConfig}
          sliderItemDontUpdateMinMax={view?.sliderItemDontUpdateMinMax}
          filterItemClickNotReturnBackToFirstItem={view?.filterItemClickNotReturnBackToFirstItem}
          getCallApiLoadingFromReRender={view?.getCallApiLoadingFromReRender}
          callAPI={list.callAPI}
          selectedMinMaxRange={list.selectedMinMaxRange}
          totalMinMaxRange={list.totalMinMaxRange}
          saveSliderData={list.saveSliderData}
          onApplyBtnClick={list.onFilterApplyBtnClick}
          onCancelBtnClick={() => list.onFilterBtnClick(false)}
          visible
        />
      )}
      {Sort && list.sortPopupShow && (
        <Sort
          sortData={list.apiData?.sorts}
          filterSortCustomConfig={filterSortCustomConfig}
          onApplyBtnClick={list.onSortApplyBtnClick}
          onCancelBtnClick={() => list.onSortBtnClick(false)}
          visible
        />
      )}
    </>
  );
}

/** A list of products that looks as its caller wants: every card, header, bar and notice comes from there. */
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
  }));

  // The bar and the popups know nothing of the cards.
  const plain = props as unknown as ProductListProps;
  const bar = <FilterSortBar props={plain} list={list} />;
  const isSliding = isBarSliding(view);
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
        // Whatever takes a whole row is as wide as the list.
        <View key={column} style={item.isLeft && item.isRight && item.type !== ProductData && styles.whole}>
          {drawItem(item, place)}
        </View>
      ))}
    </View>
  );
  const keyAt = (row: Row, place: number) => keyOf(row, place, currentQueryText, addCustomComponentVersion);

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
        <KeepPlace>
          <FlashList<Row>
            ref={list.flatListRef}
            data={rows}
            renderItem={({ item, index }) => drawRow(item, index)}
            getItemType={({ data }) => data[0]?.type}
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
        </KeepPlace>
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
