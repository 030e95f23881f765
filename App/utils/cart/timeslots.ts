import { FeatureFlags } from '@/config/FeatureFlags';
import type { CartWsDTO, TimeSlot } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { cncDeliveryMode, DeliveryModeType, isCC, isExpressMode, isPickUpCounter } from './modes';

export const isTimeslotAvailable = (slot?: TimeSlot) => slot?.status === 'AVAILABLE';
const slots = () => AppStore.getState().cart.timeslotList?.flatMap(({ value }) => value?.slots ?? []) ?? [];

const isAvailable = (wanted: object): wanted is TimeSlot =>
  'id' in wanted && slots().some((slot) => slot.id === wanted.id && isTimeslotAvailable(slot));

/** Whether the chosen slot is still available. */
export const checkIsCurrentTimeslotValid = () => isAvailable(AppStore.getState().cart.currentDeliveryTimeSlot);

const NONE: TimeSlot = {};
/** The chosen slot, or else the earliest one. Empty if neither is available any more. */
export function getCurrentEarliestDeliveryTimeslot(): TimeSlot {
  const { currentDeliveryTimeSlot, earliestDeliveryTimeSlot } = AppStore.getState().cart;
  return [currentDeliveryTimeSlot, earliestDeliveryTimeSlot].find(isAvailable) ?? NONE;
}

/** False while no slots have loaded. */
export const getIsDeliveryTimeslotAllFull = () => slots().length > 0 && !slots().some(isTimeslotAvailable);

/** Whether a cart needs timeslots. For home delivery, the `needTimeSlot` of the member's standard cart decides. */
export const needCallTimeslotAPI = (mode: string, carts: readonly CartWsDTO[] = []) =>
  mode !== DeliveryModeType.HomeDelivery ||
  (carts.find(({ cartUsage }) => cartUsage === 'STANDARD')?.needTimeSlot ?? true);

/** Whether the cart page groups lines by delivery and time. */
export const isGroupedByTime = (cart: CartWsDTO = AppStore.getState().cart.currentCart) =>
  FeatureFlags.enableCCSLayout() && !isExpressMode(cart);

/** The two pick-up modes, in the order in which the platform lists them. */
export const PICKUP_OPTIONS = [cncDeliveryMode.expressPickUp, cncDeliveryMode.standardPickUp] as const;

/** The cart's pick-up mode, which also determines the day. Other carts have timeslots to choose from. */
export function pickupOption({ deliveryMode, patchToCCE } = AppStore.getState().cart.currentCart) {
  if (!FeatureFlags.enableCCSLayout()) return undefined;
  const option = PICKUP_OPTIONS.find((code) => code === deliveryMode?.code);
  // The platform may switch a cart to the store's own stock automatically, but the shopper still sees the mode that
  // they chose.
  return option && patchToCCE ? cncDeliveryMode.standardPickUp : option;
}

/** Whether the shopper chooses the cart's timeslot. Other pick-ups get the earliest one. */
export function canChooseTimeslot() {
  const { currentCart } = AppStore.getState().cart;
  return FeatureFlags.enableCCSLayout() ? !pickupOption() : isPickUpCounter(currentCart) || !isCC(currentCart);
}
