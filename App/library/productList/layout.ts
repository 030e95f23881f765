import type { Product, ProductSearchResult } from '@/services/product/records';
import { FilterSortViewStyle, FlatListDataType, ManualLoadingStatus } from './enums';
import { addCustomComponentHelper, addItemToList, fillEmptySpaceItem, type Row, type RowItem } from './rows';
import type { LayoutProps, SectionHeader } from './types';

export interface ListState {
  isDone: boolean;
  /** Each result is a section of its own. */
  isMulti?: boolean;
  manual?: ManualLoadingStatus | null;
  isFinished?: boolean | null;
  last?: ProductSearchResult;
  /** The last requested page failed to load. */
  hasFailed?: boolean;
}

const { inItemOnContentHeader, inItemContentHeaderBottom, inContentHeaderTop, inContentHeaderBottom } =
  FilterSortViewStyle;

function leadingTypes({ contentHeader, setFilterSortView: { type } = {} }: LayoutProps) {
  const types: FlatListDataType[] = [];
  if (type === inItemOnContentHeader) types.push(FlatListDataType.filter);
  if (contentHeader) {
    if (type === inContentHeaderTop) types.push(FlatListDataType.filterHeader);
    else if (type === inContentHeaderBottom) types.push(FlatListDataType.headerFilter);
    else types.push(FlatListDataType.Header);
  }
  if (type === inItemContentHeaderBottom) types.push(FlatListDataType.filter);
  return types;
}

const asItem = (data: Product): RowItem => ({ type: FlatListDataType.ProductData, data, column: 1 });

function productItems(products: readonly Product[], columns: number, { addCustomComponent = [] }: LayoutProps) {
  const items = products.map(asItem);
  for (const { index, component, componentVolume } of addCustomComponent)
    if (index <= items.length)
      items.splice(index, 0, {
        type: FlatListDataType.CustomComponent,
        data: component,
        column: componentVolume || columns,
      });
  return items;
}

function sectionItems(results: readonly ProductSearchResult[], columns: number, props: LayoutProps) {
  const { title, sectionConfig } = (props.source.data ?? {}) as { title?: string[]; sectionConfig?: unknown[] };
  const items: RowItem[] = [];
  const cursor = { value: 0 };
  let position = 0;
  const addItem = (item: RowItem) => {
    addCustomComponentHelper(columns, cursor, position, items, props.addCustomComponent);
    items.push(item);
    position += 1;
  };
  results.forEach((apiData, index) => {
    const header: SectionHeader = {
      index,
      apiData,
      title: title?.[index] ?? '',
      itemConfig: sectionConfig?.[index] ?? null,
    };
    addItem({ type: FlatListDataType.sectionHeader, data: header, column: columns });
    for (const product of apiData.products ?? []) addItem(asItem(product));
  });
  return items;
}

/** Lays the items out in rows, with as many in each as fit. */
function packRows(items: readonly RowItem[], columns: number, rows: Row[]) {
  let currentRow: RowItem[] = [];
  let usedColumns = 0;
  const closeRow = () => {
    if (usedColumns === 0) return;
    fillEmptySpaceItem(currentRow, columns, usedColumns);
    rows.push({ key: rows.length, data: currentRow });
    currentRow = [];
    usedColumns = 0;
  };
  for (const item of items) {
    if (usedColumns + item.column > columns) closeRow();
    if (usedColumns === 0) addItemToList(currentRow, item, columns);
    else currentRow.push({ ...item, ...(usedColumns + item.column === columns && { isRight: true }) });
    usedColumns += item.column;
  }
  closeRow();
}

function statusOf(isEmpty: boolean, props: LayoutProps, { isDone, manual, isFinished, last, hasFailed }: ListState) {
  const isManual = manual !== undefined && manual !== null;
  if (hasFailed) return undefined;
  const hasNoData = !isManual && props.APINoDataComponent && isEmpty && isDone;
  if (manual === ManualLoadingStatus.noData || hasNoData) return FlatListDataType.noData;
  const isFirstTime = !isManual && props.FirstTimeScrollToEndLoadingComponent && !isDone;
  if (manual === ManualLoadingStatus.firstTimeLoading || isFirstTime) return FlatListDataType.firstTimeLoading;
  if (!isManual && (isEmpty || !last)) return undefined;

  const { currentPage, totalPages } = last?.pagination ?? {};
  const isPaged = !isManual && currentPage !== undefined;
  const isLast = isPaged && currentPage + 1 === totalPages;
  const hasMore = isPaged && !isLast && !isFinished;
  if (manual === ManualLoadingStatus.loading || isFinished === false || hasMore) return FlatListDataType.Loading;
  return manual === ManualLoadingStatus.end || isFinished || isLast ? FlatListDataType.end : undefined;
}

/** Removes duplicates: a product that moves to the next page between two requests is on both pages. */
export function productsOf(results: readonly ProductSearchResult[]) {
  const all = results.flatMap(({ products = [] }) => products);
  if (results.length < 2) return all;
  const byCode = new Map(all.map((product) => [product.code ?? product, product]));
  return [...byCode.values()];
}

/** The rows of a list, and the index of its first product row. */
export function getFlatListData(results: readonly ProductSearchResult[], props: LayoutProps, state: ListState) {
  const { itemDisplayType: { horizontal, columns: wantedColumns } = {}, backgroundMode, noDataNoHeader } = props;
  const columns = wantedColumns || (horizontal ? 1 : 2);
  const products = productsOf(results);
  const isEmpty = state.isMulti ? results.length === 0 : products.length === 0;
  const rows: Row[] = [];
  const addWhole = (type: FlatListDataType) =>
    rows.push({ key: rows.length, data: [{ type, column: columns, isLeft: true, isRight: true }] });
  if (backgroundMode || (noDataNoHeader && isEmpty)) return { rows, firstProductIndex: 0 };

  for (const type of leadingTypes(props)) addWhole(type);
  const firstProductIndex = rows.length;
  packRows(
    state.isMulti ? sectionItems(results, columns, props) : productItems(products, columns, props),
    columns,
    rows,
  );

  const status = statusOf(isEmpty, props, state);
  // An incomplete last row is hidden until the next page completes it.
  if (status === FlatListDataType.Loading && rows.at(-1)?.data.at(-1)?.type === FlatListDataType.NullContent)
    rows.pop();
  if (status !== undefined) addWhole(status);
  if (rows.length === 0) addWhole(FlatListDataType.NullContent);
  return { rows, firstProductIndex };
}

/** The width of a product at the edge of a row, and of one in the middle. */
export function getProductWidth(
  { itemDisplayType: { horizontal, columns } = {}, flatListPadding, itemLeftRightSpacing = 0 }: LayoutProps,
  listWidth: number,
): [edge: number, middle: number] {
  const count = columns || 2;
  // Only the products at the two edges have the padding beside them.
  const availableWidth = listWidth - (flatListPadding?.padding ?? 0) * Math.min(2, count);
  const middle = availableWidth / count - itemLeftRightSpacing;
  return [horizontal ? middle : middle + itemLeftRightSpacing / 2, middle];
}
