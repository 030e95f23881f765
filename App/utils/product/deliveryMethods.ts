import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import { DeliveryModeType, hdMethodArray, isHD, isHDE } from '@/utils/cart/modes';

/** Delivery methods, as products list them. */
export const DeliveryMethodType = {
  homeDelivery: 'HomeDelivery',
  clickAndCollect: 'ClickAndCollect',
  clickAndCollectExpress: 'ClickAndCollectExpress',
  homeDeliveryExpress: 'HomeDeliveryExpress',
  supplierDirectDelivery: 'SupplierDirectDelivery',
  onlyRedeematMerchant: 'OnlyRedeematMerchant',
  notAvailableinOutlyingIsland: 'NotAvailableinOutlyingIsland',
  issueToCashleafAccount: 'IssueToCashleafAccount',
  clickAndCollectIsland: 'ClickAndCollectIsland',
  outlyingisland: 'outlyingisland',
} as const;

const { homeDelivery, clickAndCollect, clickAndCollectExpress, homeDeliveryExpress } = DeliveryMethodType;
const HOME = [...hdMethodArray, DeliveryMethodType.issueToCashleafAccount];
const COLLECTED: readonly string[] = [clickAndCollect, clickAndCollectExpress];

type Methods = Pick<Product, 'zuduSupportedDeliveryMethod' | 'zuduSupportedDeliveryMethods'>;
const methodsOf = ({ zuduSupportedDeliveryMethod, zuduSupportedDeliveryMethods }: Methods = {}) =>
  zuduSupportedDeliveryMethods ?? zuduSupportedDeliveryMethod ?? [];
const isOneOf = (kinds: readonly string[]) => (method: string) => kinds.includes(method);
const hasNoneOf = (kinds: readonly string[], methods: readonly string[]) =>
  methods.length > 0 && !methods.some(isOneOf(kinds));

/** Despite its name, this is also true if the product supports other methods. */
export const supportCCEOnly = (product?: Methods) => methodsOf(product).includes(clickAndCollectExpress);
export const supportCnC = (product?: Methods) => methodsOf(product).some(isOneOf(COLLECTED));
export const supportCnCOnly = (product?: Methods) => hasNoneOf(HOME, methodsOf(product));
export const supportHDOnly = (product?: Methods) => hasNoneOf(COLLECTED, methodsOf(product));
/** Whether the express cart accepts the product. One without a list of methods may have express delivery. */
export const supportHDE = (product?: Methods) => !hasNoneOf([homeDeliveryExpress], methodsOf(product));
export const supportSDD = (product?: Methods) => methodsOf(product).includes(DeliveryMethodType.supplierDirectDelivery);

/** Whether the delivery mode is express pick-up for this product. */
export const isCCEonly = (product?: Pick<Product, 'zoneDeliveryModeValues'>, deliveryModeCode?: string) =>
  deliveryModeCode !== undefined &&
  product?.zoneDeliveryModeValues?.find(({ deliveryMode }) => deliveryMode?.code === deliveryModeCode)?.deliveryMode
    ?.type === DeliveryModeType.CCE;
export { isCCEonly as checkIsCCEonly };

const currentCart = () => AppStore.getState().cart.currentCart;

/** Whether a product has the tag "in an hour at the earliest"; `allowed` is its same-day flag. */
export function checkShowCcsEarliestTimeTag(product?: Methods, allowed = false) {
  const methods = product?.zuduSupportedDeliveryMethod ?? product?.zuduSupportedDeliveryMethods;
  if (!methods || isHD(currentCart()) || isHDE(currentCart())) return false;
  return allowed && methods.includes(clickAndCollectExpress);
}

/** Whether a product has the tag "in stores only". */
export const checkShowCcsStoreOnlyTag = (methods?: readonly string[]) =>
  !isHDE(currentCart()) && Boolean(methods?.includes(clickAndCollectExpress)) && !methods?.includes(homeDelivery);

const EXPRESS_OR_STORE = ['PICKUP_EXPRESS', 'PICKUP_MIXED', 'HOME_EXPRESS', 'PICKUP_IN_STORE'];
/** Whether a product supports standard home delivery; one without any delivery modes does. */
export function hasHDDeliveryMode({ zuduCountryDeliveryModeMap }: Pick<Product, 'zuduCountryDeliveryModeMap'>) {
  const modes = zuduCountryDeliveryModeMap?.[0]?.value?.zoneDeliveryModes;
  return modes?.some(({ type = '' }) => !EXPRESS_OR_STORE.includes(type)) ?? true;
}

interface Fulfilment {
  stockFulfilmentList?: readonly { deliveryMode?: string; productCodes?: string | readonly string[] }[];
}
/** The codes of the cart's products that are available for express pick-up. */
export const getCCSProductCodeArray = (cart?: Fulfilment) =>
  cart?.stockFulfilmentList
    ?.find(({ deliveryMode }) => deliveryMode === 'PICKUP_EXPRESS')
    ?.productCodes?.toString()
    .split(',') ?? [];
export const showCartItemOneHourEarliestTag = (codes: readonly string[] | undefined, code: string) =>
  codes?.includes(code) ?? false;
