import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n, type TextKey } from '@/i18n';
import type { Order, ReturnEntry, ReturnRequest } from '@/services/orders/records';
import { formatDeviceTime } from '@/utils/dates/clock';
import { formatAmount, formatPrice } from '@/utils/money';
import { getRefundStatus, REFUND_TYPE } from '@/utils/orders/OrderStatusModel';

type Kind = (typeof REFUND_TYPE)[keyof typeof REFUND_TYPE];
const { Return, Refund, Compensation, Replacement } = REFUND_TYPE;

const titles: Readonly<Record<Kind, TextKey>> = {
  [Return]: 'order.returnRequestType',
  [Refund]: 'order.refundType',
  [Compensation]: 'order.compansationType',
  [Replacement]: 'order.productReplacementType',
};

const hasAny = (entries?: readonly unknown[]) => Boolean(entries?.length);

/** Requests have no field for their kind, so it is derived from their content. */
function kindOf(request: ReturnRequest, type?: string): Kind | undefined {
  const { returnRefund, returnEntries, writeOffRefund, compensationRefund, replacementOrderCode } = request;
  if (replacementOrderCode) return Replacement;
  if (compensationRefund?.value) return Compensation;
  const isReturned = hasAny(returnRefund?.entries) || hasAny(returnEntries);
  // With the revamped returns, an order lists a request for both a return and a refund twice, and each entry gets its
  // own card.
  const isRefundCard = !FeatureFlags.enableRevampReturnAndRefund() || type === 'refund' || !isReturned;
  if (hasAny(writeOffRefund?.entries) && isRefundCard) return Refund;
  return isReturned ? Return : undefined;
}

function amountOf({ totalRefund, writeOffRefund, compensationRefund }: ReturnRequest, kind?: Kind) {
  if (kind === Compensation) return formatAmount(compensationRefund?.value ?? 0);
  const writeOffAmount = writeOffRefund?.totalPrice?.value;
  if (kind === Refund && writeOffAmount !== undefined && !FeatureFlags.enableRevampReturnAndRefund())
    return formatAmount(writeOffAmount);
  return formatPrice(totalRefund) || '0';
}

/** The products of a request, with their quantities. */
function goodsOf({ returnRefund, returnEntries, writeOffRefund }: ReturnRequest, kind: Kind) {
  const withPieces = (entries: readonly ReturnEntry[] | undefined, count: (entry: ReturnEntry) => number | undefined) =>
    entries?.map((entry) => ({ ...entry, pieces: count(entry) })) ?? [];
  if (kind === Refund) return withPieces(writeOffRefund?.entries, ({ writeOffQuantity }) => writeOffQuantity);
  if (kind === Replacement) return withPieces(returnEntries, ({ expectedQuantity }) => expectedQuantity);
  return kind === Return ? withPieces(returnRefund?.entries, ({ actualQuantity }) => actualQuantity) : [];
}
export type ReturnedGoods = ReturnType<typeof goodsOf>;

/** What is shown of a request. If its content does not reveal its kind yet, the shop is still reviewing it. */
export function refundDetailsOf(request: ReturnRequest, type?: string) {
  const refundKind = kindOf(request, type);
  const kind = refundKind ?? Return;
  return {
    kind,
    title: refundKind ? titles[refundKind] : ('order.refundType' as const),
    state: getRefundStatus(kind, request.status),
    amount: amountOf(request, refundKind),
    goods: goodsOf(request, kind),
  };
}

const METHODS = new Map<string | undefined, (order: Order) => string | undefined>([
  ['ORIGINAL_PAYMENT', ({ paymentMode }) => paymentMode?.name],
  ['VOUCHER', () => I18n.t('order.eVouchers')],
]);
export const refundMethodOf = ({ refundMethod }: ReturnRequest, order: Order) =>
  METHODS.has(refundMethod) ? METHODS.get(refundMethod)?.(order) : refundMethod;

/** The address in one line, from the street to the region. */
export function getReturnAddress({
  displayAddress1,
  displayAddress2,
  displayAddress3,
  displayAddress4,
}: NonNullable<ReturnRequest['returnAddress']>) {
  return [displayAddress3, displayAddress4, displayAddress2, displayAddress1].filter(Boolean).join(', ') || '—';
}

export const formatRefundDate = (date?: string) => (date ? formatDeviceTime(date, 'YYYY/MM/DD') : '-');

/** When the goods are collected. */
export function returnTimeOf({ pickUpTimeSlot }: ReturnRequest) {
  const { startDate, endDate } = pickUpTimeSlot ?? {};
  if (!startDate) return '-';
  const weekday = I18n.locale.includes('en') ? '(ddd)' : '(dddd)';
  const [day, lastDay] = [startDate, endDate ?? null].map((date) => formatDeviceTime(date, `YYYY/MM/DD ${weekday}`));
  const hour = formatDeviceTime(startDate, 'H:mm');
  return day === lastDay ? `${day} ${hour}-${formatDeviceTime(endDate, 'H:mm')}` : `${day} ${hour}`;
}
