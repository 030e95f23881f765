import { DAY, localTime } from '../clock';
import type { Language } from '../language';
import { moneyRecord } from '../product/record';
import { requestsOf } from './details';
import { orderRecord, type Order } from './orderBook';
import { isCancelledOrFailed } from './steps';

const STATES = ['RECEIVED', 'REVIEWING', 'REVIEWED', 'APPROVAL_PENDING', 'APPROVED'];

/** A member's request after an order: a return, a refund, a replacement or a compensation. */
export function requestRecord(order: Order, wanted: string, language: Language) {
  const request = requestsOf(order).find(({ code }) => code === wanted);
  if (!request) return undefined;
  const { code, type, status, lines, amount = 0 } = request;
  const { entries, deliveryAddress, amountToPay } = orderRecord(order, language);
  const returnedLines = entries.flatMap(
    ({ entryNumber, product, quantity, purchasedTotalPrice, purchasedQuantity }) => {
      const pieces = lines[product.code];
      const refundAmount = moneyRecord((purchasedTotalPrice.value * (pieces ?? 0)) / purchasedQuantity);
      return pieces ? [{ orderEntry: { entryNumber, product, quantity }, refundAmount, pieces }] : [];
    },
  );
  const linesTotal = returnedLines.reduce((sum, { refundAmount }) => sum + refundAmount.value, 0);
  // An order that never arrived is refunded with its delivery fee.
  const total = isCancelledOrFailed(order) ? amountToPay : moneyRecord(amount + linesTotal);
  const withQuantityAs = (field: string) => returnedLines.map(({ pieces, ...line }) => ({ ...line, [field]: pieces }));

  const created = order.placed + 3 * DAY;
  const isReviewed = status === 'REJECTED' || STATES.indexOf(status) >= STATES.indexOf('REVIEWED');
  const day = localTime(created + 2 * DAY).slice(0, 10);
  const collection = {
    returnAddress: deliveryAddress,
    pickUpTimeSlot: { startDate: `${day}T14:00:00+08:00`, endDate: `${day}T16:00:00+08:00` },
  };
  const kinds: Readonly<Record<string, object>> = {
    return: { ...collection, returnRefund: { entries: withQuantityAs('actualQuantity'), totalPrice: total } },
    refund: { writeOffRefund: { entries: withQuantityAs('writeOffQuantity'), totalPrice: total } },
    compensation: { compensationRefund: total },
    replacement: { ...collection, returnEntries: withQuantityAs('expectedQuantity'), replacementOrderCode: `9${code}` },
  };
  return {
    trimmedCode: code,
    status,
    creationTime: localTime(created),
    reviewDate: isReviewed ? localTime(created + DAY) : undefined,
    approveDate: status === 'APPROVED' ? localTime(created + 2 * DAY) : undefined,
    refundMethod: type === 'compensation' ? 'VOUCHER' : 'ORIGINAL_PAYMENT',
    totalRefund: total,
    ...kinds[type],
  };
}
