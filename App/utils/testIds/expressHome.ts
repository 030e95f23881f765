export const expressHomeTestIds = [
  'deliveryAddressExpressViewHomepage',
  'deliveryAddressExpressViewHomeLoadingScreen',

  // Time and place of the next delivery
  'deliveryExpressModeButtonExpressHomeScreen',
  'deliveryExpressModeTextDeliveryStoreName',
  'deliveryExpressModeTextHomeChangeButton',
  'deliveryExpressModeTextHomeErrorCloseAlert',
  'deliveryExpressModeTextHomeErrorQuotaFull',
  'deliveryExpressModeTextHomeQuotaFullTime',
  'deliveryExpressModeViewHomeFeeInfo',

  // The orders being delivered
  'deliveryExpressModeButtonTrackAll',
  'deliveryExpressModeTextDeliveryStatus',
  'deliveryExpressModeTextStatusBarText',

  // Time and place in one line, while the page is scrolled
  'deliveryExpressModeButtonHomeSelectAddress',
  'deliveryExpressModeTextBUConfigDeliveryTime',
  'deliveryExpressModeTextClosedUntil',
  'deliveryExpressModeTextExceedsDeliveryQuota',
  'deliveryExpressModeTextFormattedAddress',
] as const;
