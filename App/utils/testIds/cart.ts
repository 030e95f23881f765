export const cartTestIds = ['btnMinus', 'btnPlus', 'btnAddToCartWithValue', 'btnPdpAddToCart', 'inputQty'] as const;
