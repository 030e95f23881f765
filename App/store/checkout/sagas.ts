/*
 * Loads the delivery times of the current cart into the store and preselects the earliest open
 * one. The list is stored first, then the earliest slot, and last the choice, if the shopper's own
 * isn't kept. A missing cart and a failed request end in the same handler, which empties the list
 * and informs the caller.
 */
import { call, put, select } from 'typed-redux-saga';
import { Toast } from '@/components/toast/Toast';
import { FeatureFlags } from '@/config/FeatureFlags';
import { reportError } from '@/platform/errors';
import { CartApi } from '@/services/cart/CartApi';
import type { DateSlot, TimeSlot } from '@/services/cart/records';
import { isCC } from '@/utils/cart/modes';
import { isOpen } from '@/utils/cart/timeslots';
import { formatDeliveryTimeslot } from '@/utils/dates/DeliveryDateFormat';
import { userId } from '../base/slice';
import { NO_CART } from '../cart/loading';
import { tellable } from '../cart/outcomes';
import { currentCartId } from '../cart/selectors';
import CartActions from '../cart/slice';
import type { RootState } from '../reducers';

/** The first time that can still be had, with the text that the shopper reads. */
function earliestOf(days: readonly DateSlot[], lang?: string): TimeSlot {
  // The first open slot in the order of the response: nothing is sorted here, so the days and
  // their slots have to arrive in time order.
  const slot = days.flatMap(({ value }) => value?.slots ?? []).find(isOpen);
  // Without an open slot the result is an empty object. Its missing id then turns the chosen id
  // into '' and lets `onSuccess` receive undefined.
  return slot ? { ...slot, displayTime: formatDeliveryTimeslot(slot, lang, true) } : {};
}

/** Loads the times at which the cart can come. Until the shopper chooses one, the earliest is chosen. */
export function* getTimeslotList({
  params,
  onSuccess,
  onFailure,
}: Partial<ReturnType<typeof CartActions.getTimeslotList>>) {
  yield* put(CartActions.startFetchingTimeslot());
  try {
    const asked = yield* select((all: RootState) => all);
    const cartId = currentCartId(asked);
    if (!cartId) throw NO_CART;
    const response = yield* call(CartApi.getTimeslotList, userId(asked), cartId);
    // Read again after the request, because the shopper can have chosen a time while it was
    // running.
    const { base, cart } = yield* select((all: RootState) => all);
    const days = response.dateSlots?.flat() ?? [];
    const isAvailable = response.isHomeDeliveryTimeslotsAvailable !== false;
    yield* put(CartActions.getTimeslotListSuccess(days, { isAvailable }));

    const earliest = earliestOf(days, base.session?.lang);
    yield* put(CartActions.setEarliestDeliveryTimeSlot(earliest));
    // A chosen time survives a reload, except for a cart that `isCC` accepts while the CCS layout
    // is off: there the earliest slot replaces it.
    const keepsChoice = cart.timeslotId && (FeatureFlags.enableCCSLayout() || !isCC(cart.currentCart));
    if (!keepsChoice) {
      yield* put(CartActions.setDeliveryTimeSlot(earliest));
      yield* put(CartActions.setTimeslotId(earliest.id ?? ''));
    }
    onSuccess?.(earliest.id ? { date: earliest.displayTime ?? '', response } : undefined);
  } catch (error) {
    if (error instanceof Error) reportError(error, 'timeslots');
    yield* put(CartActions.getTimeslotListSuccess([]));
    yield* put(CartActions.getTimeslotListFailure());
    const failure = tellable(error);
    onFailure?.(failure);
    if (params?.showError && failure.message)
      Toast.show(failure.message, {
        duration: 2000,
        position: Toast.positions.CENTER,
        backgroundColor: 'rgba(62, 62, 62, 0.5)',
      });
  }
}
