import type { CartWsDTO, TimeSlot } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { DeliveryModeType } from './modes';

export const isOpen = ({ status }: TimeSlot) => status === 'AVAILABLE';
const slots = () => AppStore.getState().cart.timeslotList?.flatMap(({ value }) => value?.slots ?? []) ?? [];

/** Whether the chosen slot can still be had. */
export function checkIsCurrentTimeslotValid() {
  const { currentDeliveryTimeSlot: chosen } = AppStore.getState().cart;
  return 'id' in chosen && slots().some((slot) => slot.id === chosen.id && isOpen(slot));
}

export function getCurrentEarliestDeliveryTimeslot() {
  const { currentDeliveryTimeSlot, earliestDeliveryTimeSlot } = AppStore.getState().cart;
  return checkIsCurrentTimeslotValid() ? currentDeliveryTimeSlot : earliestDeliveryTimeSlot;
}

/** Says nothing while no slots are loaded. */
export const getIsDeliveryTimeslotAllFull = () => slots().length > 0 && !slots().some(isOpen);

/** Whether slots are wanted for a cart at all: the platform tells that of a member's standard cart. */
export const needCallTimeslotAPI = (mode: string, carts: readonly CartWsDTO[] = []) =>
  mode !== DeliveryModeType.HomeDelivery ||
  (carts.find(({ cartUsage }) => cartUsage === 'STANDARD')?.needTimeSlot ?? true);
