export const filtersTestIds = [
  'btnSorting',
  'viewSorting',
  'txtSortingTitle',
  'btnSortingOption',
  'btnFilter',
  'btnFilterOption',
  'btnFilterReset',
  'btnCancelReset',
] as const;
