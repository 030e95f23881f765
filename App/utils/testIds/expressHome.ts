export const expressHomeTestIds = [
  'deliveryAddressExpressViewHomepage',
  'deliveryAddressExpressViewHomeLoadingScreen',

  // When and where the next order comes
  'deliveryExpressModeButtonExpressHomeScreen',
  'deliveryExpressModeTextDeliveryStoreName',
  'deliveryExpressModeTextHomeChangeButton',
  'deliveryExpressModeTextHomeErrorCloseAlert',
  'deliveryExpressModeTextHomeErrorQuotaFull',
  'deliveryExpressModeTextHomeQuotaFullTime',
  'deliveryExpressModeViewHomeFeeInfo',

  // The orders that are on their way
  'deliveryExpressModeButtonTrackAll',
  'deliveryExpressModeTextDeliveryStatus',
  'deliveryExpressModeTextStatusBarText',

  // The same in one line, while the page is scrolled
  'deliveryExpressModeButtonHomeSelectAddress',
  'deliveryExpressModeTextBUConfigDeliveryTime',
  'deliveryExpressModeTextClosedUntil',
  'deliveryExpressModeTextExceedsDeliveryQuota',
  'deliveryExpressModeTextFormattedAddress',
] as const;
