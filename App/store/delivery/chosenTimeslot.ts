import type { TimeSlot } from '@/services/cart/records';
import { getCurrentEarliestDeliveryTimeslot } from '@/utils/cart/timeslots';
import { formatDeliveryTimeslot } from '@/utils/dates/DeliveryDateFormat';
import { MemberStore } from '@/utils/MemberStore';
import AppStore from '../AppStore';
import CartActions from '../cart/slice';

const KEY = 'previousTimeSlot';

/** The time that the order would have now; before there is one, the store holds an empty list. */
export function shownTimeslot(): TimeSlot | undefined {
  const slot = getCurrentEarliestDeliveryTimeslot();
  return 'id' in slot ? slot : undefined;
}

/** A time as the shopper reads it; nothing for a slot that is none. */
export const timeslotText = (slot?: TimeSlot) =>
  slot?.id ? formatDeliveryTimeslot(slot, AppStore.getState().base.session?.lang, true) : '';

export const rememberTimeslot = (text: string) => MemberStore.setItem(KEY, JSON.stringify(text));

/** The time that the shopper has seen last. Earlier versions kept the whole slot. */
export async function rememberedTimeslot() {
  try {
    const saved = JSON.parse((await MemberStore.getItem(KEY)) ?? 'null') as string | TimeSlot | null;
    return (typeof saved === 'string' ? saved : saved?.displayTime) ?? '';
  } catch {
    return '';
  }
}

/** Takes over the time that the shopper has chosen. */
export function chooseTimeslot(slot: TimeSlot) {
  const { dispatch } = AppStore;
  dispatch(CartActions.setDeliveryTimeSlot(slot));
  dispatch(CartActions.setTimeslotId(slot.id));
  dispatch(CartActions.setIsSelectedTimeSlot(true));
  dispatch(CartActions.setPreviousTimeSlot(slot));
  void rememberTimeslot(timeslotText(slot));
}
