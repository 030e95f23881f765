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

  // The modules of its home page
  'deliveryExpressModeButtonHomeNavigationIcon',
  'deliveryExpressModeButtonHomeNavigationViewAll',
  'deliveryExpressModeButtonHomeRectangleBanner',
  'deliveryExpressModeButtonHomeTitleOnPressLeft',
  'deliveryExpressModeViewHomeCarouselHeroBanner',
] as const;
