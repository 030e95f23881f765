/** Where products are viewed, added, moved and removed, by the names used in session recordings. */
const AddToCartSourceLabels = {
  REDEMPTION_PDP: 'redemption_PDP',
  REDEMPTION_PLP: 'redemption_PLP',
  REDEMPTION_BOTTOM_SHEET: 'redemption_bottom_sheet',
  ADDITIONAL: 'additional',
  CART_UNAVAILABLE: 'cart_unavailable',
  REDEMPTION_CART: 'redemption_cart',
  REDEMPTION_CART_BOTTOM_SHEET: 'redemption_cart_bottom_sheet',
} as const;

export default AddToCartSourceLabels;
