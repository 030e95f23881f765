/*
 * Checks the order and refund tables through the exported functions, one row for each combination
 * of codes. Each row holds the inputs first and then the expected steps or texts. The store is
 * imported only for its side effects.
 */
import { expect, it } from 'vitest';
import '@/store';
import {
  getCnCDeliveryStatus,
  getRefundStatus,
  getRefundStatusName,
  getReturnDeliveryStatus,
  HDDeliveryStatus,
} from './OrderStatusModel';

it.each([
  ['CREATED', undefined, 0, 1],
  ['PAYMENT_CAPTURED', 'SHIPPED', 2, 3],
  ['PAYMENT_CAPTURED', undefined, 3, 3],
  ['COMPLETED', undefined, 4, 4],
  ['UNHEARD_OF', undefined, undefined, undefined],
])('an order that is %s, with its parcel %s, is at step %s for pick-up and %s for delivery', (...row) => {
  // A captured payment with a shipped parcel is step 2 for pick-up but step 3 for delivery, which
  // ignores the parcel.
  const [order, parcel, collected, brought] = row;
  expect([getCnCDeliveryStatus(order, parcel), HDDeliveryStatus[order]]).toEqual([collected, brought]);
});

it.each([
  ['Refund', 'REVIEWED', 'In Progress', 2],
  ['Refund', 'PAYMENT_REVERSED', 'Completed', 4],
  ['Refund', 'PAYMENT_REVERSAL_FAILED', 'In Progress', 2],
  ['Compensation', 'PAYMENT_REVERSAL_FAILED', 'Processing', 0],
  ['Product Replacement', 'REVIEWED', 'Scheduled', 4],
  ['Product Replacement', 'APPROVING', '', 2],
  ['Return Request', 'UNHEARD_OF', 'Processing', 0],
  ['Refund', 'UNHEARD_OF', '', 2],
  ['Gift', 'APPROVED', undefined, 2],
])('a %s that is %s is shown as "%s"', (kind, state, shown, step) => {
  // The step is computed from the expected text, so a wrong status text does not also distort the
  // step.
  expect([getRefundStatus(kind, state), getReturnDeliveryStatus(shown)]).toEqual([shown, step]);
});

it('names the steps of a refund', () => {
  // Station 2 lies past the last label, hence the undefined at the end.
  const names = (kind: string) => [0, 1, 2].map((station) => getRefundStatusName(station, kind));
  expect(names('Product Replacement')).toEqual(['In progress', 'Scheduled', undefined]);
  expect(names('Return Request')).toEqual(['In progress', 'Completed', undefined]);
  expect(names('')).toEqual([undefined, undefined, undefined]);
});
