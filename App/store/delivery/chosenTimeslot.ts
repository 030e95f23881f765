import type { TimeSlot } from '@/services/cart/records';
import { getCurrentEarliestDeliveryTimeslot, isOpen } from '@/utils/cart/timeslots';
import { formatDeliveryTimeslot } from '@/utils/dates/DeliveryDateFormat';
import { MemberStore } from '@/utils/MemberStore';
import AppStore from '../AppStore';
import CartActions from '../cart/slice';
import type { RootState } from '../reducers';

const KEY = 'previousTimeSlot';
/** Whether an order has taken the time that was seen last. */
const ORDERED = 'orderedTimeSlot';

/** The time that an order placed now would get. */
export function shownTimeslot(): TimeSlot | undefined {
  const slot = getCurrentEarliestDeliveryTimeslot();
  return slot.id ? slot : undefined;
}

/** Whether the times could not be loaded. Where there are none, the shop says so. */
export const areTimesMissing = ({ cart }: Pick<RootState, 'cart'>) =>
  cart.timeslotList?.length === 0 && !cart.isTimeslotsAvailable;

/** A time as the shopper reads it; nothing for an empty slot. */
export const timeslotText = (slot?: TimeSlot) =>
  slot?.id ? formatDeliveryTimeslot(slot, AppStore.getState().base.session?.lang, true) : '';

const rememberTimeslot = (text: string) =>
  Promise.all([MemberStore.setItem(KEY, JSON.stringify(text)), MemberStore.setItem(ORDERED, '')]);

/** The paid order keeps its time. The next order may choose it again, but no message is needed when it has passed. */
export const keepTimeslotOrdered = () => MemberStore.setItem(ORDERED, 'yes');
export const isTimeslotOrdered = async () => (await MemberStore.getItem(ORDERED)) === 'yes';

/** The time that the shopper has seen last. Earlier versions kept the whole slot. */
export async function rememberedTimeslot() {
  try {
    const saved = JSON.parse((await MemberStore.getItem(KEY)) ?? 'null') as string | TimeSlot | null;
    return (typeof saved === 'string' ? saved : saved?.displayTime) ?? '';
  } catch {
    return '';
  }
}

/** Weekdays are written in the language that the time was chosen in. */
const withoutWeekday = (text: string) => text.replace(/\s*\([^)]*\)\s*/g, ' ');
const isSameTime = (one: string, other: string) => withoutWeekday(one) === withoutWeekday(other);

/** Chooses again what the shopper had chosen before a reload, another language or the last order, if it is still free. */
export async function restoreTimeslot(last?: TimeSlot) {
  const known = await rememberedTimeslot();
  const { isSelectedTimeSlot, timeslotList } = AppStore.getState().cart;
  if (isSelectedTimeSlot) return;
  const slots = timeslotList?.flatMap(({ value }) => value?.slots ?? []).filter(isOpen) ?? [];
  const again = slots.find(({ id }) => id === last?.id) ?? slots.find((slot) => isSameTime(timeslotText(slot), known));
  if (again) chooseTimeslot(again);
}

/** The shopper has seen the time that the order would get, and need not be told again. */
export function noteTimeslot(slot = shownTimeslot()) {
  if (slot) AppStore.dispatch(CartActions.setPreviousTimeSlot(slot));
  void rememberTimeslot(timeslotText(slot));
}

/** Takes over the time that the shopper has chosen. */
export function chooseTimeslot(slot: TimeSlot) {
  const { dispatch } = AppStore;
  dispatch(CartActions.setDeliveryTimeSlot(slot));
  dispatch(CartActions.setTimeslotId(slot.id));
  dispatch(CartActions.setIsSelectedTimeSlot(true));
  noteTimeslot(slot);
}
