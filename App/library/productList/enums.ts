/** Where a product list gets its products. */
export const ProductSourceType = {
  rawProductArrayData: 0,
  search: 1,
  rawQuery: 2,
  rawAPIData: 3,
  Y46ProductCodeArray: 4,
  Y46productCode: 5,
  K7productCodeArray: 6,
  K7productCode: 7,
  emptyQueryData: 8,
  multiSectionQueryOrSearch: 9,
  multiSectionK7ProductCode: 10,
  multiSectionY6ProductCode: 11,
  multiSectionProductArrayData: 12,
} as const;
export type ProductSourceType = (typeof ProductSourceType)[keyof typeof ProductSourceType];

/** What a cell of the list contains. */
export const FlatListDataType = {
  Init: -1,
  /** An empty cell that fills up a row. */
  NullContent: 0,
  Header: 1,
  /** The filter and sort bar. */
  filter: 2,
  ProductData: 3,
  CustomComponent: 4,
  Loading: 5,
  sectionHeader: 6,
  /** The header with the bar below it. */
  headerFilter: 7,
  /** The header with the bar above it. */
  filterHeader: 8,
  end: 9,
  noData: 10,
  firstTimeLoading: 11,
} as const;
export type FlatListDataType = (typeof FlatListDataType)[keyof typeof FlatListDataType];

/** Where the filter and sort bar goes. */
export const FilterSortViewStyle = {
  /** Outside the list. */
  onTop: 0,
  headerBottom: 1,
  /** In a row of its own before the content header. */
  inItemOnContentHeader: 2,
  /** In a row of its own after the content header. */
  inItemContentHeaderBottom: 3,
  /** In the content header's row, above the header. */
  inContentHeaderTop: 4,
  /** In the content header's row, below the header. */
  inContentHeaderBottom: 5,
} as const;
export type FilterSortViewStyle = (typeof FilterSortViewStyle)[keyof typeof FilterSortViewStyle];

/** Whether the response is a search result or a plain array of products. */
export const APIResultType = { normal: 0, productArray: 1 } as const;
export type APIResultType = (typeof APIResultType)[keyof typeof APIResultType];

/** What the last row shows in a list whose screen loads the products itself. */
export const ManualLoadingStatus = { firstTimeLoading: 0, loading: 1, end: 2, noData: 3 } as const;
export type ManualLoadingStatus = (typeof ManualLoadingStatus)[keyof typeof ManualLoadingStatus];
