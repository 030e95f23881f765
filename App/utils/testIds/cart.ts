export const cartTestIds = [
  'btnMinus',
  'btnPlus',
  'btnAddToCartWithValue',
  'btnPdpAddToCart',
  'inputQty',
  'btnPdpMyCart',
] as const;
