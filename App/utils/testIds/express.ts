export const expressTestIds = [
  // The header
  'deliveryExpressModeButtonHeaderDialogBackSearch',
  'deliveryExpressModeButtonHeaderDialogCancel',
  'deliveryExpressModeButtonHeaderDialogCloseSearch',
  'deliveryExpressModeButtonHeaderDialogConfirm',
  'deliveryExpressModeButtonHeaderDialogConfirmSearch',

  // The tabs
  'deliveryAddressExpressButtonAddNewAddress',
  'deliveryAddressExpressButtonNavigationTab',
  'deliveryAddressExpressButtonPLPToExpressCart',
  'deliveryAddressExpressTextQuickLinks',
  'deliveryAddressExpressViewNavigationTab',
] as const;
