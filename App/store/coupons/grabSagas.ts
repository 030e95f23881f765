import { call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { showCenteredToast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { isScreenOpen } from '@/navigation/NavigationService';
import { GrabCouponApi } from '@/services/coupons/GrabCouponApi';
import { currentUserKey } from '@/services/http/headers';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { ignoringErrors } from '../base/ignoringErrors';
import { userId } from '../base/slice';
import { withBlockingLoader, toUserFacingError } from '../outcomes';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import GrabCouponActions from './grabSlice';
import VipActions from './slice';

type Action<Name extends keyof typeof GrabCouponActions> = ReturnType<(typeof GrabCouponActions)[Name]>;
const requests = createLatestGuard();

let runningRequests = 0;
/** Sets `isLoadingApi` until the last of several parallel requests has finished. */
function* withLoadingFlag<Answer>(work: SagaGenerator<Answer>): SagaGenerator<Answer> {
  runningRequests += 1;
  yield* put(GrabCouponActions.isLoadingApi(true));
  try {
    return yield* work;
  } finally {
    runningRequests -= 1;
    yield* put(GrabCouponActions.isLoadingApi(runningRequests > 0));
  }
}

/**
 * Loads coupons into one of the lists. An answer is dropped if another shopper has logged in meanwhile, or the member
 * has logged out.
 */
function* loadCoupons(sortBy: string, success: `get${'Grab' | 'Home' | 'Landing'}CouponListSuccess`) {
  const isNewest = requests.start(success);
  const requester = currentUserKey();
  try {
    const userID = yield* select(userId);
    const answer = yield* call(GrabCouponApi.getGrabCouponList, { userID, sortBy });
    if (isNewest() && requester === currentUserKey()) yield* put(GrabCouponActions[success](answer));
  } catch {
    yield* put(GrabCouponActions.getGrabCouponListFailure());
  }
}

/** The home page loads its coupons while the shopper scrolls, so only the coupon pages show the loading overlay. */
function* getGrabCouponList({ sortBy }: Action<'getGrabCouponList'>) {
  if (sortBy === 'homePage') yield* withLoadingFlag(loadCoupons(sortBy, 'getHomeCouponListSuccess'));
  else yield* withBlockingLoader(withLoadingFlag(loadCoupons(sortBy, 'getGrabCouponListSuccess')));
}
function* getLandingCouponList({ sortBy }: Action<'getLandingCouponList'>) {
  yield* withBlockingLoader(withLoadingFlag(loadCoupons(sortBy, 'getLandingCouponListSuccess')));
}

function* claimCoupon(couponID: string) {
  try {
    const userID = yield* select(userId);
    yield* call(GrabCouponApi.assignCoupon, { userID, couponID });
    return true;
  } catch (error) {
    showCenteredToast(toUserFacingError(error).message || I18n.t('generalErrorMessage'));
    // The coupon may have been claimed even though the answer was lost, so the lists are reloaded.
    yield* put(GrabCouponActions.setGrabAction(true));
    return false;
  }
}
function* assignCoupon({ couponID, onSuccess }: Action<'assignCoupon'>) {
  if (yield* withBlockingLoader(withLoadingFlag(claimCoupon(couponID)))) onSuccess?.();
  if (!isScreenOpen('Checkout')) return;
  // Other pages load the member's coupons at each visit, but the checkout only when it opens.
  const excludeBUCode = yield* select(({ base }: RootState) => base.ecouponEVoucherConfig?.excludeBuCode);
  yield* put(VipActions.getCouponVoucherList({ validationUsage: 'CHECKOUT', excludeBUCode, isSkip3DotLoading: true }));
}

const getFeaturedBanner = ignoringErrors(function* () {
  const page = yield* withBlockingLoader(call(GrabCouponApi.getFeaturedBanner));
  yield* put(GrabCouponActions.getFeaturedBannerSuccess(page));
});

export const workers = { getGrabCouponList, getLandingCouponList, assignCoupon, getFeaturedBanner } satisfies Workers<
  typeof GrabCouponActions
>;
