import type { CartWsDTO, DeliveryMode, DeliveryModes, PickupStore } from '@/services/cart/records';

/** The kinds of delivery, as a cart's `deliveryMode.type` tells them. */
export const DeliveryModeCodeType = {
  PICKUP_IN_STORE: 'PICKUP_IN_STORE',
  PICKUP_EXPRESS: 'PICKUP_EXPRESS',
  /** At a store that also takes orders paid elsewhere. */
  PICKUP_MIXED: 'PICKUP_MIXED',
  HOME: 'HOME',
  HOME_EXPRESS: 'HOME_EXPRESS',
} as const;

/** Three kinds of value: the short modes of `getCurrentDeliveryMode`, types, and one mode's code. */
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

/** Ways in which a product can be bought, as products name them. */
export const cncMethodArray: readonly string[] = ['ClickAndCollect', 'ClickAndCollectExpress', 'ClickAndCollectIsland'];
export const hdMethodArray: readonly string[] = [
  'HomeDelivery',
  'SupplierDirectDelivery',
  'OnlyRedeematMerchant',
  'NotAvailableinOutlyingIsland',
];

/** What tells one kind of cart or order from another. */
type Kind = Pick<CartWsDTO, 'cartUsage' | 'deliveryMode'> | null;

export const isExpressMode = (cart?: Kind) =>
  cart?.cartUsage ? cart.cartUsage === 'EXPRESS' : cart?.deliveryMode?.code === DeliveryModeType.HDE;
export const isAdditionalOrder = (cart?: Kind) => cart?.cartUsage === 'ADDITIONAL_ORDER';
export const isStandardMode = (cart?: Kind) => cart?.cartUsage === 'STANDARD';
/** Whether it is neither of the other kinds. A guest's cart is usual, too, but does not say so. */
export const isUsualCart = (cart?: Kind) => !isExpressMode(cart) && !isAdditionalOrder(cart);

export const isHD = (cart?: Kind) => cart?.deliveryMode?.type === DeliveryModeCodeType.HOME;
export const isHDE = (cart?: Kind) => cart?.deliveryMode?.type === DeliveryModeCodeType.HOME_EXPRESS;
export const isCC = (cart?: Kind) => onlyCNCTypeArray.includes(cart?.deliveryMode?.type ?? '');

/** Whether the shopper has yet to say how the goods are to come, before anything can be added. */
export const isShowDeliveryMethodPopUp = (cart?: Kind) => !cart?.deliveryMode?.type;
/** Despite its name it asks the same question: true when the method is NOT set. */
export const isDeliveryMethodSet = isShowDeliveryMethodPopUp;

/** The platform's list, or the empty one that the store begins with. */
type Modes = DeliveryModes | readonly { deliveryMode?: DeliveryMode }[];
const isList = (modes: Modes): modes is readonly { deliveryMode?: DeliveryMode }[] => Array.isArray(modes);

export const getDeliveryModeCode = (modes: Modes, type: string) =>
  (isList(modes) ? modes : (modes.zoneDeliveryModeValues ?? [])).find(({ deliveryMode }) => deliveryMode?.type === type)
    ?.deliveryMode?.code;
export const getSetDeliveryModeCode = (type: string, modes: Modes) => getDeliveryModeCode(modes, type);

/** The code of the pick-up that a store offers. */
export function determineDeliveryMode(store?: PickupStore | null) {
  if (store?.zuduPayCollect === true) return cncDeliveryMode.standardPickUp;
  if (store?.pickupExpressEligible === true) return cncDeliveryMode.expressPickUp;
  return store?.zuduSelfPickIsland === true ? cncDeliveryMode.selfPickUp : undefined;
}
