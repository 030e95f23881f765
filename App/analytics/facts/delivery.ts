/**
 * Translates delivery modes into the short tiers used in events, and a change of mode into its
 * event parameters. Several modes share a tier, such as HOME and HD, and an unknown or missing
 * mode gives an empty text.
 */
const TIERS: Readonly<Record<string, string>> = {
  HOME: 'HDS',
  HD: 'HDS',
  'HomeExpressDelivery-zuvar': 'HDE',
  HOME_EXPRESS: 'HDE',
  PICKUP_EXPRESS: 'CCE',
  PICKUP_IN_STORE: 'CCS',
};
export const convertShippingTier = (deliveryType = '') => TIERS[deliveryType] ?? '';

export interface DeliveryChange {
  /** The new delivery mode. */
  shipping_tier?: string;
  original_tier?: string;
  comeFrom?: string;
}
const ORIGINS: Readonly<Record<string, string>> = {
  Checkout: 'Checkout',
  cart: 'cart',
  homePage: 'homepage top button',
};
export function getChangeDeliveryModeParam({ shipping_tier, original_tier, comeFrom = '' }: DeliveryChange) {
  // PICKUP_MIXED is handled only for mode changes; convertShippingTier returns an empty text for
  // it.
  const shippingTierOf = (type?: string) => (type === 'PICKUP_MIXED' ? 'CCS' : convertShippingTier(type));
  return {
    shipping_tier: shippingTierOf(shipping_tier),
    original_tier: shippingTierOf(original_tier),
    eventLabel: ORIGINS[comeFrom] ?? 'cart pick up date',
  };
}
