export const storesTestIds = [
  'btnGetMapLocation',
  'btnSLGetMaps',
  'btnStorelocatorComponentsExternalmaplistmodalTouchableOpacity2',
  'btnStorelocatorComponentsFilterTouchableOpacity1',
  'btnStorelocatorIndexTouchableOpacity1',
  'txtPdpHints',
  'txtStoreEmpty',
  'viewAvailableStoreList',
  'viewMapBtns',
  'viewNoAvailableStore',
] as const;
