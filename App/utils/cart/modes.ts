import type { CartWsDTO, DeliveryMode, DeliveryModes, PickupStore } from '@/services/cart/records';

/** Delivery types, as in a cart's `deliveryMode.type`. */
export const DeliveryModeCodeType = {
  PICKUP_IN_STORE: 'PICKUP_IN_STORE',
  PICKUP_EXPRESS: 'PICKUP_EXPRESS',
  /** Standard pick-up, at a store with `zuduPayCollect`. */
  PICKUP_MIXED: 'PICKUP_MIXED',
  HOME: 'HOME',
  HOME_EXPRESS: 'HOME_EXPRESS',
} as const;

/**
 * Mixes three kinds of values: the short modes of `getCurrentDeliveryMode`, delivery types, and the code of one mode.
 */
export const DeliveryModeType = {
  HomeDelivery: 'HD',
  ClickCollect: 'CC',
  HD: 'HOME',
  CC: 'PICKUP_IN_STORE',
  CCE: 'PICKUP_EXPRESS',
  HDE: 'HomeExpressDelivery-zuvar',
} as const;

/** Codes of delivery modes. */
export const cncDeliveryMode = {
  expressPickUp: 'PickupExpressDelivery-zuvar',
  standardPickUp: 'PickupStandardDelivery-zuvar',
  selfPickUp: 'PickupDelivery-zuvar',
  homeDelivery: 'HomeDelivery-zuvar',
} as const;

export const onlyCNCTypeArray: readonly string[] = ['PICKUP_IN_STORE', 'PICKUP_MIXED', 'PICKUP_EXPRESS'];
export const onlyHDTypeArray: readonly string[] = ['HOME', 'HOME_EXPRESS'];

/** Delivery methods, as products list them. */
export const cncMethodArray: readonly string[] = ['ClickAndCollect', 'ClickAndCollectExpress', 'ClickAndCollectIsland'];
export const hdMethodArray: readonly string[] = [
  'HomeDelivery',
  'SupplierDirectDelivery',
  'OnlyRedeematMerchant',
  'NotAvailableinOutlyingIsland',
];

/** The fields that distinguish the kinds of carts and orders. */
type Kind = Pick<CartWsDTO, 'cartUsage' | 'deliveryMode'> | null;

export const isExpressMode = (cart?: Kind) =>
  cart?.cartUsage ? cart.cartUsage === 'EXPRESS' : cart?.deliveryMode?.code === DeliveryModeType.HDE;
export const isAdditionalOrder = (cart?: Kind) => cart?.cartUsage === 'ADDITIONAL_ORDER';
export const isStandardMode = (cart?: Kind) => cart?.cartUsage === 'STANDARD';
/** Whether the cart is neither express nor an additional order. A guest's cart is usual too, but has no `cartUsage`. */
export const isStandardCart = (cart?: Kind) => !isExpressMode(cart) && !isAdditionalOrder(cart);

export const isHD = (cart?: Kind) => cart?.deliveryMode?.type === DeliveryModeCodeType.HOME;
export const isHDE = (cart?: Kind) => cart?.deliveryMode?.type === DeliveryModeCodeType.HOME_EXPRESS;
export const isCC = (cart?: Kind) => onlyCNCTypeArray.includes(cart?.deliveryMode?.type ?? '');
/** Only at these pick-up points do shoppers choose a timeslot. */
export const isPickUpCounter = (cart?: Kind) => cart?.deliveryMode?.code === cncDeliveryMode.selfPickUp;

/** Whether the shopper still has to choose a delivery method before adding anything. */
export const isShowDeliveryMethodPopUp = (cart?: Kind) => !cart?.deliveryMode?.type;
/** Despite its name, this is true when the method is NOT set. */
export const isDeliveryMethodSet = isShowDeliveryMethodPopUp;

/** The platform's list, or the store's empty initial list. */
type Modes = DeliveryModes | readonly { deliveryMode?: DeliveryMode }[];
const isList = (modes: Modes): modes is readonly { deliveryMode?: DeliveryMode }[] => Array.isArray(modes);

export const getDeliveryModeCode = (modes: Modes, type: string) =>
  (isList(modes) ? modes : (modes.zoneDeliveryModeValues ?? [])).find(({ deliveryMode }) => deliveryMode?.type === type)
    ?.deliveryMode?.code;
export const getSetDeliveryModeCode = (type: string, modes: Modes) => getDeliveryModeCode(modes, type);

/** The code of the pick-up mode that a store offers. */
export function determineDeliveryMode(store?: PickupStore | null) {
  if (store?.zuduPayCollect === true) return cncDeliveryMode.standardPickUp;
  if (store?.pickupExpressEligible === true) return cncDeliveryMode.expressPickUp;
  return store?.zuduSelfPickIsland === true ? cncDeliveryMode.selfPickUp : undefined;
}
