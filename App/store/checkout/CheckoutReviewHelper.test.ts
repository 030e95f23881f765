/*
 * Tests how the helper times a visit to the payment page and when it allows a review request. The
 * helper reaches the state through `AppStore`, so a real store is installed with a saga that does
 * nothing. Its flags outlive a test and are reset after each one.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppStore } from '../AppStore';
import BaseActions from '../base/slice';
import { createAppStore } from '../createAppStore';
import { reducers } from '../reducers';
import helper from './CheckoutReviewHelper';
import CheckoutActions from './slice';

const { store } = createAppStore(reducers, function* () {}, []);
setAppStore(store);

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  helper.resetInAppReview();
});

it('measures the last visit to the payment page', () => {
  const visit = (time: number) => {
    helper.startCheckoutTimeIncrementer();
    vi.advanceTimersByTime(time / 2);
    // The page calls this again when its parameters change.
    helper.startCheckoutTimeIncrementer();
    vi.advanceTimersByTime(time / 2);
    helper.stopCheckoutTimeIncrementer();
    helper.stopCheckoutTimeIncrementer();
    return store.getState().checkout.checkoutTime;
  };
  // The second start is ignored while the timer runs, so two halves of 37.5 s count as 75. The
  // second stop must not overwrite that with 0. A visit of 900 ms ends before the first tick.
  expect([visit(75_000), visit(900)]).toEqual([75, 0]);
});

// A limit of 0 falls back to 180 just as a missing one does. A time equal to the limit is already
// too slow.
it.each([
  { limit: undefined, quick: 179, slow: 180 },
  { limit: 0, quick: 179, slow: 180 },
  { limit: 60, quick: 59, slow: 60 },
])('asks for a review once after a quick checkout, with the limit $limit', ({ limit, quick, slow }) => {
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ APP_REVIEW: { CHECKOUT_TIME_FOR_RATING: limit } }));
  store.dispatch(CheckoutActions.checkoutTime(slow));
  expect(helper.checkoutInAppReview()).toBe(false);
  store.dispatch(CheckoutActions.checkoutTime(quick));
  expect([helper.checkoutInAppReview(), helper.checkoutInAppReview()]).toEqual([true, false]);
  // Without this reset, the earlier request alone would explain the refusal below.
  helper.resetInAppReview();
  helper.adjustCartInAppReview();
  expect(helper.checkoutInAppReview()).toBe(false);
});
