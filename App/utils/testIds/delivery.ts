export const deliveryTestIds = [
  'btnAddressbookComponentsAddressitemPressable1',
  'btnAddressbookComponentsAddressitemPressable2',
  'btnAddressRemove',
  'btnEditAddress',
  'btnSetDefaultAddress',
  'deliveryAddressButtonAddressInfo',
  'txtAddress',
  'txtDeliveryHints',
  'txtPhoneNumber',
  'txtRecipientName',
  'viewAddressInfo',
] as const;
