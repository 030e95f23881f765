import { FeatureFlags } from '@/config/FeatureFlags';
import type { CartWsDTO, TimeSlot } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { cncDeliveryMode, DeliveryModeType, isExpressMode } from './modes';

export const isOpen = (slot?: TimeSlot) => slot?.status === 'AVAILABLE';
const slots = () => AppStore.getState().cart.timeslotList?.flatMap(({ value }) => value?.slots ?? []) ?? [];

const canBeHad = (wanted: object): wanted is TimeSlot =>
  'id' in wanted && slots().some((slot) => slot.id === wanted.id && isOpen(slot));

/** Whether the chosen slot is still available. */
export const checkIsCurrentTimeslotValid = () => canBeHad(AppStore.getState().cart.currentDeliveryTimeSlot);

const NONE: TimeSlot = {};
/** The chosen slot, or else the first one. When neither is among those that the shopper can see, there is none. */
export function getCurrentEarliestDeliveryTimeslot(): TimeSlot {
  const { currentDeliveryTimeSlot, earliestDeliveryTimeSlot } = AppStore.getState().cart;
  return [currentDeliveryTimeSlot, earliestDeliveryTimeSlot].find(canBeHad) ?? NONE;
}

/** Says nothing while no slots are loaded. */
export const getIsDeliveryTimeslotAllFull = () => slots().length > 0 && !slots().some(isOpen);

/** Whether slots are wanted for a cart at all: the platform tells that of a member's standard cart. */
export const needCallTimeslotAPI = (mode: string, carts: readonly CartWsDTO[] = []) =>
  mode !== DeliveryModeType.HomeDelivery ||
  (carts.find(({ cartUsage }) => cartUsage === 'STANDARD')?.needTimeSlot ?? true);

/** Whether the cart is shown by delivery groups and times. */
export const hasTimes = (cart: CartWsDTO = AppStore.getState().cart.currentCart) =>
  FeatureFlags.enableCCSLayout() && !isExpressMode(cart);

/** The two ways of collecting at a store, in the order in which the platform lists what it knows of them. */
export const PICKUP_OPTIONS = [cncDeliveryMode.expressPickUp, cncDeliveryMode.standardPickUp] as const;

/** The way in which the cart is collected, which also sets the day. Other carts have times to choose from. */
export function pickupOption({ deliveryMode, patchToCCE } = AppStore.getState().cart.currentCart) {
  if (!FeatureFlags.enableCCSLayout()) return undefined;
  const option = PICKUP_OPTIONS.find((code) => code === deliveryMode?.code);
  // The platform moves a cart to the store's own stock by itself. To the shopper it is still as they chose it.
  return option && patchToCCE ? cncDeliveryMode.standardPickUp : option;
}
