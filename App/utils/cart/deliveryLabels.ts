import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n, type TextKey } from '@/i18n';
import { Images } from '@/images';
import type { CartWsDTO, ConsignmentDelivery } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { formatPrice } from '@/utils/money';
import { getCurrentDeliveryMode } from './delivery';

/** The platform's names for deliveries and zones, in any language it may send. */
const LABELS: Readonly<Record<string, TextKey | undefined>> = {
  'Express Delivery': 'mybag_express_delivery_label',
  'Store Express Pickup Delivery': 'mybag_store_pickup_express_label',
  'Store Pickup Delivery': 'mybag_store_pickup_label',
  'Home Delivery': 'mybag_home_delivery_label',
  'Home Express Delivery': 'mybag_home_delivery_express_label',
  MalaysiaPeninsular: 'mybag_malaysia_peninsular_label',
  EastMalaysia: 'mybag_east_malaysia_label',
  cvs: 'mybag_cvs_label',
  XBORDER: 'mybag_xborder_label',
  宅配到府: 'mybag_home_delivery_label',
  Fennick門市取貨: 'mybag_store_pickup_label',
  便利店取貨: 'mybag_cvs_label',
  閃電送: 'mybag_home_delivery_express_label',
  Fennick門市快速取貨: 'mybag_store_pickup_express_label',
};
export const getTranslationDeliveryMethod = (name?: string) => I18n.textOf(LABELS[name ?? '']);

const labelOf = (name = '', key = name) => getTranslationDeliveryMethod(key) || name;
const zoneText = (zone: CartWsDTO['zone']) => (zone?.code ? ` - ${labelOf(zone.name, zone.code)}` : '');
const hidesZone = () => AppStore.getState().base.buConfig?.CARTS?.DELIVERY_DISPLAY_METHOD === 'method2';

export const getTranslationDeliveryMethodDispaly = ({ deliveryMode, zone }: CartWsDTO) =>
  labelOf(deliveryMode?.name) + (hidesZone() ? '' : zoneText(zone));

/** The icon of a delivery method; the checkout has its own for home delivery. */
export function getDeliveryMethodIcon(method: string, isCheckout = false) {
  const name = method.toUpperCase();
  const nameIncludes = (...words: string[]) => words.some((word) => name.includes(word));
  if (nameIncludes('CROSSBORDERHOMEDELIVERY', 'HOME_XBORDER')) return Images.icon_home_delivery;
  if (nameIncludes('CROSSBORDER3PL', 'THREEPL')) return Images.icon_sf_delivery;
  if (!nameIncludes('HOME', 'XBORDER'))
    return nameIncludes('PICKUP', 'CVS') ? Images.icon_cnc_store : Images.icon_default_square;
  return isCheckout ? Images.icon_checkout_home_delivery : Images.icon_home_delivery;
}

/** Label and icon of a cart's delivery method. */
export function getCurrentDeliveryMethod(cart: CartWsDTO) {
  const { deliveryMode, selectedZone } = cart;
  if (!deliveryMode) return ['', Images.defaultProductImage] as const;
  const crossesBorder = hidesZone() && getCurrentDeliveryMode(cart).includes('XBORDER');
  const label = labelOf(deliveryMode.name) + (crossesBorder && deliveryMode.name ? zoneText(selectedZone) : '');
  return [label, getDeliveryMethodIcon(deliveryMode.type ?? '', true)] as const;
}

/** The sister chain, which delivers its own goods. */
const HALVARD = '1004584801';

/** Who delivers a part of the cart, as shown in the list of delivery fees. */
export function getSupplierName(
  isCC: boolean,
  { supplier, rozoravoDelivery, freeDeliveryThreshold }: ConsignmentDelivery,
) {
  if (isCC) return I18n.t('delivery.cncDeliveryFeeThreshold');
  if (supplier?.code === HALVARD) return I18n.t('delivery.halvard');
  if (supplier?.name) return supplier.name;
  if (!rozoravoDelivery) return '';
  return FeatureFlags.enableNewLmtDeliveryFeeThreshold()
    ? I18n.t('delivery.newLmtDeliveryFeeThreshold', { n: formatPrice(freeDeliveryThreshold) })
    : I18n.t('delivery.lmtDeliveryFeeThreshold');
}
