import { call, put, select } from 'typed-redux-saga';
import { showCenteredToast } from '@/components/toast/Toast';
import { reportError } from '@/platform/errors';
import { CartApi } from '@/services/cart/CartApi';
import type { DateSlot, TimeSlot } from '@/services/cart/records';
import { canChooseTimeslot, isTimeslotAvailable, PICKUP_OPTIONS, pickupOption } from '@/utils/cart/timeslots';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { formatDeliveryTimeslot } from '@/utils/dates/DeliveryDateFormat';
import { nullToUndefined } from '@/utils/nullToUndefined';
import AppStore from '../AppStore';
import { userId } from '../base/slice';
import { NO_CART } from '../cart/loading/loading';
import { currentCartId, isExpressNow } from '../cart/selectors';
import CartActions from '../cart/slice';
import { toUserFacingError } from '../outcomes';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';

/** The earliest available timeslot, with the text that the shopper sees. */
function earliestOf(days: readonly DateSlot[], lang?: string): TimeSlot {
  const option = pickupOption();
  const slot = (option ? [days[PICKUP_OPTIONS.indexOf(option)] ?? {}] : days)
    .flatMap(({ value }) => value?.slots ?? [])
    .find(isTimeslotAvailable);
  return slot ? { ...slot, displayTime: formatDeliveryTimeslot(slot, lang, true) } : {};
}

const requests = createLatestGuard<'timeslots'>();

/** Stores the latest timeslots. Until the shopper chooses one, the earliest is selected. */
function* storeTimeslots(days: readonly DateSlot[], earliest: TimeSlot, isAvailable: boolean) {
  const { timeslotId } = yield* select(({ cart }: RootState) => cart);
  yield* put(CartActions.getTimeslotListSuccess(days, { isAvailable }));
  yield* put(CartActions.setEarliestDeliveryTimeSlot(earliest));
  if (timeslotId && canChooseTimeslot()) return;
  yield* put(CartActions.setDeliveryTimeSlot(earliest));
  yield* put(CartActions.setTimeslotId(earliest.id ?? ''));
}

export function* getTimeslotList({
  params,
  onSuccess,
  onFailure,
}: Partial<ReturnType<typeof CartActions.getTimeslotList>>) {
  const isNewest = requests.start('timeslots');
  const isExpress = yield* select(isExpressNow);
  /** The shopper may have switched to the other shop meanwhile, which has its own timeslots. */
  const isWanted = () => isNewest() && isExpressNow(AppStore.getState()) === isExpress;
  yield* put(CartActions.startFetchingTimeslot());
  let timeslots: Parameters<NonNullable<typeof onSuccess>>[0];
  try {
    const state = yield* select((all: RootState) => all);
    const cartId = currentCartId(state);
    if (!cartId) throw NO_CART;
    const response = yield* call(CartApi.getTimeslotList, userId(state), cartId);
    // The positions of days matter; missing timeslots within a day are dropped.
    const days = response.dateSlots?.flat().map((day) => nullToUndefined(day ?? {})) ?? [];
    const earliest = earliestOf(days, state.base.session?.lang);
    if (isWanted()) yield* storeTimeslots(days, earliest, response.isHomeDeliveryTimeslotsAvailable !== false);
    if (earliest.id) timeslots = { date: earliest.displayTime ?? '', response };
  } catch (error) {
    if (error instanceof Error) reportError(error, 'timeslots');
    if (isWanted()) {
      yield* put(CartActions.getTimeslotListSuccess([]));
      yield* put(CartActions.getTimeslotListFailure());
    }
    const failure = toUserFacingError(error);
    onFailure?.(failure);
    if (params?.showError && failure.message) showCenteredToast(failure.message);
    return;
  }
  onSuccess?.(timeslots);
}

export const workers = { getTimeslotList } satisfies Workers<typeof CartActions>;
