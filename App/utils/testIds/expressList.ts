export const expressListTestIds = [
  'deliveryExpressModeButtonPLPFilterSortBar',
  'deliveryExpressModeTextPLPFilterSortBar',
  'deliveryExpressModeButtonPLPFilterConfirm',
  'deliveryExpressModeButtonPLPSortCheckbox',
  'deliveryExpressModeTextPLPSortCheckbox',
  'deliveryExpressModeViewPLPLoading',
  'deliveryAddressExpressModeTextPLPTotalResult',
  'deliveryAddressExpressModeTextPLPTotalResultsHighLight',
] as const;
