export const filtersTestIds = [
  'btnSorting',
  'viewSorting',
  'txtSortingTitle',
  'btnSortingOption',
  'btnFilter',
  'btnFilterReset',
  'btnCancelReset',
] as const;
