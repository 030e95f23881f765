import type { RouteName } from './params';

/**
 * Pages that both shops have. They have the style of the shop that the shopper is in, unless the caller sets
 * `isExpressDelivery`.
 */
const SHARED_SCREENS: readonly RouteName[] = [
  'AddressAdd',
  'Cart',
  'CartEdit',
  'Checkout',
  'CheckoutEcouponsList',
  'CheckoutPaymentGateway',
  'PayUrlGatewayScreen',
  'PromotionBrand',
  'VOPEnrolCard',
];

/** Whether a page belongs to the express shop; `undefined` if that depends on which shop the shopper is in. */
export function isExpressPage({ name, params }: { name: string; params?: object }) {
  if (name.startsWith('Express') || name === 'SelectAddress') return true;
  const isExpressParam = params && 'isExpressDelivery' in params ? params.isExpressDelivery : undefined;
  if (typeof isExpressParam === 'boolean') return isExpressParam;
  return SHARED_SCREENS.some((shared) => shared === name) ? undefined : false;
}
