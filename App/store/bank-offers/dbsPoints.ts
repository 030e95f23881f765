/*
 * Pays an order with points on behalf of the current user and reports the outcome through the
 * callbacks carried by the action.
 */
import { call, select } from 'typed-redux-saga';
import { CheckoutPaymentApi } from '@/services/payment/CheckoutPaymentApi';
import { userId } from '../base/slice';
import type CheckoutActions from '../checkout/slice';
import type { Workers } from '../watch';

function* dbsPayWithPoints({ payload, onSuccess, onFailure }: ReturnType<typeof CheckoutActions.dbsPayWithPoints>) {
  let answer: unknown;
  try {
    answer = yield* call(CheckoutPaymentApi.dbsPayWithPoints, yield* select(userId), payload.orderId);
  } catch {
    // The callback gets no error: the caller learns that the request failed, but not why.
    onFailure?.();
    return;
  }
  if (answer && Object.keys(answer).length) onSuccess?.(answer);
}

export const workers = { dbsPayWithPoints } satisfies Workers<typeof CheckoutActions>;
