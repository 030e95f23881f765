import { View } from 'react-native';
import type { Product } from '@/services/product/records';
import { filterSettings } from './filterSettings';
import { getItemSpaceProps, type RowItem } from './rows';
import type { ProductListProps } from './types';
import type { useProductListController } from './useProductListController';

type Controller = ReturnType<typeof useProductListController>;

/** A product card with the width and margins for its position. */
export function Cell<Config, SectionConfig>({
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
  // `getItemSpaceProps` treats the first `columns` positions as the first row, but these are positions of rows. The
  // offset corrects that.
  const lastColumn = columns - 1;
  const margins = getItemSpaceProps(
    horizontal,
    adjustIndex && adjustIndex + lastColumn,
    productListLength + lastColumn,
    isLeft,
    isRight,
    columns,
    flatListPadding,
    itemLeftRightSpacing,
    itemTopBottomSpacing,
  );
  const [edge, middle] = list.productWidth;
  return (
    <View style={[{ flexGrow: 1, width: !horizontal && (isLeft || isRight) ? edge : middle }, margins]}>{card}</View>
  );
}

/** The filter and sort bar. Only search results have one, because other lists cannot be sorted. */
export function FilterSortBar({ props, list }: { props: ProductListProps; list: Controller }) {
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

export function Popups({ props: { setFilterSortView: view }, list }: { props: ProductListProps; list: Controller }) {
  const { FilterPopupComponent: Filter, SortPopupComponent: Sort, filterSortCustomConfig } = view ?? {};
  return (
    <>
      {view && Filter && list.apiData && list.filterPopupShow && (
        <Filter
          apiData={list.apiData}
          firstTimeApiData={list.firstTimeAPIData}
          {...filterSettings(view)}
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
