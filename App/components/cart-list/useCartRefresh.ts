import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { previousPage } from '@/analytics/events/items';
import { AppTrace } from '@/analytics/telemetry/AppTrace';
import type { CartUsage, CartWsDTO } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { useRetryKey } from '@/store/base/useRetryKey';
import type { CartAnswer } from '@/store/cart/linesSlice';
import { hasCurrentTotals } from '@/store/cart/loading/beginCartRequest';
import { getCurrentCart, isExpressNow } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import CheckoutReviewHelper from '@/store/checkout/CheckoutReviewHelper';
import { haveTimeslotsFailed } from '@/store/delivery/chosenTimeslot';
import { isDestinationChanging } from '@/store/delivery/destinations';
import StoreActions from '@/store/delivery/storeSlice';
import type { RootState } from '@/store/reducers';
import { areSameLines } from '@/utils/cart/areSameLines';
import { getDeliveryDistrict } from '@/utils/cart/delivery';
import { isSameDestination } from '@/utils/cart/isSameDestination';
import { isCC } from '@/utils/cart/modes';
import { isGroupedByTime } from '@/utils/cart/timeslots';
import { useAppContext } from '@/utils/resume/AppContext';
import { useNewDay } from '@/utils/resume/appState';
import { loadStock, loadTimeslots, saveDeliveryMode, revalidateDelivery } from './delivery';
import { isCartChanging } from './useBusyOverlay';

/** Whether the page shows this response's totals. The store ignores responses that arrive too late. */
function isShown(answer?: CartAnswer) {
  const { subTotal } = AppStore.getState().cart.currentCart;
  return (answer?.carts ?? [answer]).some((cart) => cart?.subTotal === subTotal);
}

/** Loads the pick-up store's details, if the cart has only its number. */
function loadStore() {
  const { cart, store } = AppStore.getState();
  const number = isCC(cart.currentCart) ? getDeliveryDistrict(cart.currentCart) : undefined;
  if (number && !Number.isNaN(Number(number)) && number !== store.storeDetail?.zuduStoreNumber)
    AppStore.dispatch(StoreActions.getStoreDetail(number));
}

/**
 * Checks the cart, and loads the timeslots if they may be outdated. They are missing if the destination has been changed
 * on another phone, or if they could not be loaded.
 */
function checkCart(cartUsages: CartUsage, isFirst = false) {
  const isGrouped = isGroupedByTime();
  if (isGrouped) loadTimeslots();
  const state = AppStore.getState();
  const needsTimeslots = isFirst || !state.cart.timeslotList || haveTimeslotsFailed(state);
  AppStore.dispatch(
    needsTimeslots && !isGrouped && cartUsages === 'STANDARD'
      ? CartActions.enterCartSecondHalf()
      : CartActions.enterCartSecondHalfWithoutTimeslot(),
  );
}

/** Returning to the cart from the checkout is measured separately from opening it. */
const traceOf = (isFirst: boolean) =>
  `cart_step${previousPage() === 'Checkout' ? 2 : 1}_normal${isFirst ? '' : '_reload'}` as const;

/** Measures how long it takes until the totals on the page match its lines. */
function createTrace() {
  let runningTrace: ReturnType<typeof traceOf> | undefined;
  return {
    start(isFirst: boolean) {
      if (runningTrace) return;
      runningTrace = traceOf(isFirst);
      AppTrace.startTrace(runningTrace);
    },
    end() {
      if (runningTrace) AppTrace.stopTrace(runningTrace);
      runningTrace = undefined;
    },
    discard: () => {
      runningTrace = undefined;
    },
  };
}

/** Whether the cart is getting a new destination, for which the platform can check it only afterwards. */
const isCheckEarly = () => isGroupedByTime() && isDestinationChanging(AppStore.getState());
/** How long to wait (ms) before the next attempt to check it. */
const EARLY_CHECK_DELAY = 1000;

/** How long to wait (ms) after this many failures in a row. */
const pauseAfter = (failures: number) => (failures ? Math.min(60_000, 1000 * 2 ** failures) : 0);

/**
 * Loads the cart whenever the shopper opens the page, and whenever its lines or destination have changed since. The
 * response to a change often has the new lines, but not the new total, missing stock and delivery times. Analytics count
 * a visit only while the cart is in view.
 */
export function useCartRefresh(cartUsages: CartUsage = 'STANDARD', isInView = true) {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const isBusy = useSelector(isCartChanging);
  const isConnected = useSelector(({ base }: RootState) => base.isConnected);
  const currentCart = useSelector(getCurrentCart);
  /** The cart that the totals on the page belong to; undefined until it has loaded on this visit. */
  const summed = useRef<CartWsDTO>(undefined);
  const isLoading = useRef(false);
  const retryKey = useRetryKey();
  const lastRetryKey = useRef(retryKey);
  const failures = useRef(0);
  const [{ loads, hasFailed }, setEnded] = useState({ loads: 0, hasFailed: false });

  /** Whether the platform still has to check the cart for products that are unavailable with its delivery method. */
  const isUnchecked = useRef(true);

  // Not when the page is left for the checkout: shoppers who had to adjust the cart are not asked for a review after it.
  useEffect(() => CheckoutReviewHelper.resetInAppReview(), []);

  const hasEntered = useRef(false);
  const [trace] = useState(createTrace);
  const load = useCallback(() => {
    const isFirst = !hasEntered.current;
    trace.start(isFirst);
    isLoading.current = true;
    const isEarly = isCheckEarly();
    const request = {
      cartUsages,
      enterCart: isFirst && isInView,
      onSuccess(answer?: CartAnswer) {
        trace.end();
        failures.current = 0;
        hasEntered.current = true;
        if (isEarly) isUnchecked.current = true;
        if (isShown(answer) && !(isGroupedByTime() && isUnchecked.current))
          summed.current = getCurrentCart(AppStore.getState());
        saveDeliveryMode();
        loadStore();
        checkCart(cartUsages, isFirst);
      },
      onFailure: () => {
        failures.current += 1;
      },
      onFinally() {
        isLoading.current = false;
        setEnded((previous) => ({ loads: previous.loads + 1, hasFailed: failures.current > 0 }));
      },
    };
    const loadCart = () => AppStore.dispatch(CartActions.getLatestCart(request));
    // Without a cart there is nothing to check yet.
    if (!isGroupedByTime() || !AppStore.getState().cart.currentCart.code) return loadCart();
    if (!isUnchecked.current) {
      loadStock();
      return loadCart();
    }
    isUnchecked.current = false;
    revalidateDelivery(loadCart);
  }, [trace, cartUsages, isInView]);
  const refresh = useCallback(() => {
    // A refresh is requested when the totals may be wrong, so they count as outdated until the response arrives.
    summed.current = undefined;
    isUnchecked.current = true;
    load();
  }, [load]);

  useEffect(() => {
    if (!isFocused) {
      trace.discard();
      // The edit screen counts as part of the visit: saving there loads the cart as well.
      if (navigation.getState()?.routes.at(-1)?.name === 'CartEdit') return;
      summed.current = undefined;
      hasEntered.current = false;
      isUnchecked.current = true;
      failures.current = 0;
      return;
    }
    // The checks after the cart may have failed.
    if (lastRetryKey.current !== retryKey) summed.current = undefined;
    lastRetryKey.current = retryKey;
    const isSummed =
      summed.current &&
      areSameLines(summed.current.entries, currentCart.entries) &&
      // Another tab or phone may have changed it, which clears the timeslots.
      isSameDestination(summed.current, currentCart);
    if (isBusy) trace.start(!hasEntered.current);
    else if (isSummed) trace.end();
    if (isSummed || isLoading.current || isBusy || isConnected === false) return;
    // The shopper is entering the express shop, whose cart is already the current one.
    if (cartUsages === 'STANDARD' && hasEntered.current && isExpressNow(AppStore.getState())) return;
    // Saving a change has already loaded the cart.
    if (summed.current && hasCurrentTotals()) {
      summed.current = currentCart;
      trace.end();
      loadStore();
      if (isGroupedByTime()) loadStock();
      checkCart(cartUsages);
      return;
    }
    const pause = hasEntered.current && isCheckEarly() ? EARLY_CHECK_DELAY : pauseAfter(failures.current);
    const timer = setTimeout(load, pause);
    return () => clearTimeout(timer);
  }, [navigation, trace, isFocused, isBusy, isConnected, retryKey, currentCart, loads, load, cartUsages]);

  // Those of another day may be over. The task below then loads the current ones.
  useNewDay(() => {
    if (isFocused) AppStore.dispatch(CartActions.setTimeslotList(null));
  });

  // If the address or the timeslots were missing, the shopper may have left the app to sort that out.
  const { appResumeFromBackgroundPrioritizedTasksListener: queue } = useAppContext();
  const isUndelivered = useSelector(({ cart }: RootState) => !cart.currentCart.deliveryAddress || !cart.timeslotList);
  useEffect(() => {
    if (!isUndelivered || !isFocused) return;
    const id = queue.addQueuedTask({ name: 'CartPage - refreshCart', callback: refresh });
    return () => queue.clearQueuedTask(id);
  }, [queue, isUndelivered, isFocused, refresh]);

  return { refresh, hasFailed };
}
