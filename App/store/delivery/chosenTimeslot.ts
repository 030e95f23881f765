import { FeatureFlags } from '@/config/FeatureFlags';
import type { TimeSlot } from '@/services/cart/records';
import { canChooseTimeslot, getCurrentEarliestDeliveryTimeslot, isTimeslotAvailable } from '@/utils/cart/timeslots';
import { formatDeliveryTimeslot } from '@/utils/dates/DeliveryDateFormat';
import { MemberStore } from '@/utils/MemberStore';
import AppStore from '../AppStore';
import CartActions from '../cart/slice';
import type { RootState } from '../reducers';

const TIMESLOT_KEY = 'previousTimeSlot';
/** Storage key: whether the timeslot that was seen last belongs to a paid order, or to another destination. */
const IS_OUTDATED_KEY = 'orderedTimeSlot';

/** The timeslot that an order placed now would get. */
export function shownTimeslot(): TimeSlot | undefined {
  const slot = getCurrentEarliestDeliveryTimeslot();
  return slot.id ? slot : undefined;
}

/** Whether the timeslots failed to load. After a successful load without any, `isTimeslotsAvailable` is set. */
export const haveTimeslotsFailed = ({ cart }: Pick<RootState, 'cart'>) =>
  cart.timeslotList?.length === 0 && !cart.isTimeslotsAvailable;

/**
 * Whether the shop sets the pick-up time after the order. It then lists no timeslots for the store. In a cart grouped by
 * delivery times, this means that the store is full.
 */
export const isTimeLeftToShop = ({ cart }: Pick<RootState, 'cart'>) =>
  !FeatureFlags.enableCCSLayout() &&
  !canChooseTimeslot() &&
  !cart.fetchingTimeslot &&
  Boolean(cart.isTimeslotsAvailable) &&
  !cart.checkoutSummaryInfo.ccNoValidTime &&
  cart.timeslotList?.every(({ value }) => !value?.slots?.length) === true;

/** The text shown for a timeslot; empty for an empty slot. */
export const timeslotText = (slot?: TimeSlot) =>
  slot?.id ? formatDeliveryTimeslot(slot, AppStore.getState().base.session?.lang, true) : '';

const rememberTimeslot = (text: string) =>
  Promise.all([MemberStore.setItem(TIMESLOT_KEY, JSON.stringify(text)), MemberStore.setItem(IS_OUTDATED_KEY, '')]);

/**
 * Call once an order has been paid, or has a new destination. The same timeslot may be used again, but no message is
 * needed if it is not available.
 */
export const markTimeslotOutdated = () => MemberStore.setItem(IS_OUTDATED_KEY, 'yes');
export const isTimeslotOutdated = async () => (await MemberStore.getItem(IS_OUTDATED_KEY)) === 'yes';

/** The timeslot that the shopper saw last, as text. Earlier versions saved the whole slot. */
export async function readLastTimeslotText() {
  try {
    const saved = JSON.parse((await MemberStore.getItem(TIMESLOT_KEY)) ?? 'null') as string | TimeSlot | null;
    return (typeof saved === 'string' ? saved : saved?.displayTime) ?? '';
  } catch {
    return '';
  }
}

/** Weekdays are in the language in which the timeslot was chosen. */
const withoutWeekday = (text: string) => text.replace(/\s*\([^)]*\)\s*/g, ' ');
const isSameTime = (one: string, other: string) => withoutWeekday(one) === withoutWeekday(other);

/** Reselects the timeslot chosen before a reload, a change of language or the last order, if it is still available. */
export async function restoreTimeslot(lastTimeslot?: TimeSlot) {
  const savedText = await readLastTimeslotText();
  const { isSelectedTimeSlot, timeslotList } = AppStore.getState().cart;
  if (isSelectedTimeSlot) return;
  const slots = timeslotList?.flatMap(({ value }) => value?.slots ?? []).filter(isTimeslotAvailable) ?? [];
  const again =
    slots.find(({ id }) => id === lastTimeslot?.id) ?? slots.find((slot) => isSameTime(timeslotText(slot), savedText));
  if (again) chooseTimeslot(again);
}

/** Call this once the shopper has seen the order's timeslot, so that they are not notified about it. */
export function markTimeslotSeen(slot = shownTimeslot()) {
  if (slot) AppStore.dispatch(CartActions.setPreviousTimeSlot(slot));
  void rememberTimeslot(timeslotText(slot));
}

/** Stores the timeslot that the shopper has chosen. */
export function chooseTimeslot(slot: TimeSlot) {
  const { dispatch } = AppStore;
  dispatch(CartActions.setDeliveryTimeSlot(slot));
  dispatch(CartActions.setTimeslotId(slot.id));
  dispatch(CartActions.setSelectedTimeSlot(slot));
  markTimeslotSeen(slot);
}
