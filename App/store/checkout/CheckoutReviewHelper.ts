import { FeatureFlags } from '@/config/FeatureFlags';
import { requestStoreReview } from '@/platform/storeReview';
import AppStore from '../AppStore';
import CheckoutActions from './slice';

const SECOND = 1000;
/** Shoppers who pay within this many seconds are asked for a review, unless the shop sets another limit. */
const QUICK_PAYMENT_TIME = 180;

let seconds = 0;
let timer: ReturnType<typeof setInterval> | undefined;
let isCartAdjusted = false;
let isAsked = false;

/** Counts the seconds on the payment page. */
function startCheckoutTimeIncrementer() {
  if (timer || AppStore.getState().checkout.checkoutTime < 0) return;
  seconds = 0;
  timer = setInterval(() => {
    seconds += 1;
  }, SECOND);
}

function stopCheckoutTimeIncrementer() {
  if (!timer) return;
  AppStore.dispatch(CheckoutActions.checkoutTime(seconds));
  clearInterval(timer);
  timer = undefined;
  seconds = 0;
}

/** Whether to ask for a review: only once, and only shoppers who had no trouble at the checkout. */
function checkoutInAppReview() {
  const { base, checkout } = AppStore.getState();
  const limit = Number(base.buConfig?.APP_REVIEW?.CHECKOUT_TIME_FOR_RATING) || QUICK_PAYMENT_TIME;
  if (checkout.checkoutTime >= limit || isCartAdjusted || isAsked) return false;
  isAsked = true;
  return true;
}

function resetInAppReview() {
  isCartAdjusted = false;
  isAsked = false;
}

const adjustCartInAppReview = () => {
  isCartAdjusted = true;
};

/** Asks for a review in the app store that the app came from, if that is possible inside the app. */
export async function showCheckoutReview() {
  if (FeatureFlags.enableThankYouPageRating()) await requestStoreReview().catch(() => {});
}

export default {
  startCheckoutTimeIncrementer,
  stopCheckoutTimeIncrementer,
  checkoutInAppReview,
  resetInAppReview,
  adjustCartInAppReview,
  showCheckoutReview,
};
