export const filtersTestIds = [
  'btnSorting',
  'viewSorting',
  'txtSortingTitle',
  'btnSortingOption',
  'btnFilter',
] as const;
