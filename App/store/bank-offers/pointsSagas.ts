/*
 * Carries out the requests around redeeming points for an order, from looking up the redeemable
 * points to the redemption itself. An overlay covers the screen during each request. The
 * redeemable points go into the store; other answers go to the callback in the action.
 */
import { call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { CitiPointApi } from '@/services/bank-offers/CitiPointApi';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { ignoringErrors } from '../base/ignoringErrors';
import { userId } from '../base/slice';
import type { Workers } from '../watch';
import { alertIfUnanswered } from './alertIfUnanswered';
import CitiPointActions from './pointsSlice';

type Action<Name extends keyof typeof CitiPointActions> = ReturnType<(typeof CitiPointActions)[Name]>;

/** Shows the loading overlay while a request runs. */
function* requestWithLoader<Answer>(send: () => Promise<Answer>): SagaGenerator<Answer> {
  Loading.showWater();
  try {
    return yield* call(send);
  } finally {
    // Being in `finally`, this also runs if the request throws or the saga is cancelled, so the
    // overlay can't stay behind.
    Loading.hidden();
  }
}
/** Like `requestWithLoader`, but returns undefined after a failure. */
const tryRequest = ignoringErrors(requestWithLoader);

function* redeemPoints({ param, onSuccess, onFailure }: Action<'redeemPoints'>) {
  // The shopper must not leave until it is known whether the points were redeemed.
  Loading.showAlways();
  let redemption;
  try {
    redemption = yield* call(CitiPointApi.citiRedeem, param);
  } catch (error) {
    onFailure?.(getHybrisErrorCode(error as ApiError));
    return;
  } finally {
    // On failure this runs after `onFailure`, because the `return` above first passes through
    // `finally`. On success the overlay is gone before `onSuccess` is called.
    Loading.hideAlways();
  }
  onSuccess?.(redemption);
}

function* retrievePointInfo({ param }: Action<'retrievePointInfo'>) {
  try {
    // The request is evaluated before the outer `put`, so after a failure nothing is dispatched
    // and the earlier point info stays in the store.
    yield* put(CitiPointActions.setRedeemInfo(yield* requestWithLoader(() => CitiPointApi.citiRedemptionInfo(param))));
  } catch (error) {
    alertIfUnanswered(error);
  }
}

function* citiIsFirstTimeUser({ payload, onSuccess }: Action<'citiIsFirstTimeUser'>) {
  const user = yield* select(userId);
  const answer = yield* tryRequest(() => CitiPointApi.citiIsFirstTimeUser(user, payload));
  if (answer) onSuccess?.(answer);
}

function* citiGetOTP({ payload, onSuccess }: Action<'citiGetOTP'>) {
  const answer = yield* tryRequest(() => CitiPointApi.citiGetOTP(payload));
  if (answer) onSuccess?.(answer);
}

function* citiVerifyOTP({ payload, onSuccess }: Action<'citiVerifyOTP'>) {
  const answer = yield* tryRequest(() => CitiPointApi.citiVerifyOTP(payload));
  if (answer) onSuccess?.(answer);
}

export const workers = {
  redeemPoints,
  retrievePointInfo,
  citiIsFirstTimeUser,
  citiGetOTP,
  citiVerifyOTP,
} satisfies Workers<typeof CitiPointActions>;
