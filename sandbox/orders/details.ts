import type { cartRecord } from '../cart/record';
import { inLanguage, type Language } from '../language';
import { HOUR, localTime, now } from '../clock';
import { money } from '../product/record';
import type { Order } from './book';
import data from './data.json';

type Entry = ReturnType<typeof cartRecord>['entries'][number];

interface VoucherSupplier {
  code: string;
  name: Record<Language, string>;
  /** The vouchers come as a document, and not into the member's account. */
  hasDocument: boolean;
}
const voucherSuppliers: Readonly<Record<string, VoucherSupplier | undefined>> = data.voucherSuppliers;

const DONE = ['Completed', 'Collected', 'Delivered'];
export const isDone = ({ status }: Order) => DONE.includes(status);
const isCollected = ({ cart }: Pick<Order, 'cart'>) => cart.mode.type.startsWith('PICKUP');

/** How many hours after the time at which it was to come the order reached each step. */
const HOURS = {
  shippedDate: -1,
  readyForPickUpDate: 0,
  arrivalDate: 0,
  deliveryConfirmDate: 1,
  pickedUpDate: 1,
  completeDate: 1,
  cancelledDate: 20,
};
type Step = 'extractTime' | keyof typeof HOURS;

const MINUTE = 60_000;
/** For how many minutes an express order is at each step, before it is there. */
const RIDE = { Processing: 10, Picking: 20, Delivering: 45 };
const isRidden = ({ mode }: Order['cart']) => mode.type === 'HOME_EXPRESS';
/** A rider is there within the hour. All other orders wait for their day. */
export function statusOf({ cart, placed, slot }: Pick<Order, 'cart' | 'placed' | 'slot'>) {
  if (isRidden(cart))
    return Object.entries(RIDE).find(([, minutes]) => now() < placed + minutes * MINUTE)?.[0] ?? 'Completed';
  const hours = slot ? (now() - Date.parse(slot.startDate)) / HOUR : -Infinity;
  if (isCollected({ cart }))
    return hours < HOURS.readyForPickUpDate
      ? 'Processing'
      : hours < HOURS.pickedUpDate
        ? 'Ready For Pick Up'
        : 'Collected';
  return hours < HOURS.shippedDate ? 'Processing' : hours < HOURS.deliveryConfirmDate ? 'Delivering' : 'Completed';
}

function stepsOf(order: Order): Step[] {
  const [under, end] = isCollected(order)
    ? (['readyForPickUpDate', 'pickedUpDate'] as const)
    : (['shippedDate', 'deliveryConfirmDate'] as const);
  if (isDone(order)) return ['extractTime', under, 'arrivalDate', end, 'completeDate'];
  if (order.status === 'Picking') return ['extractTime'];
  if (order.status === 'Ready For Pick Up') return ['extractTime', under, 'arrivalDate'];
  if (order.status === 'Delivering') return ['extractTime', under];
  if (order.status === 'No Show') return ['extractTime', under, 'cancelledDate'];
  return order.status === 'Processing' ? [] : ['cancelledDate'];
}

const RIDE_STEPS: Partial<Record<Step, number>> = { extractTime: RIDE.Processing, shippedDate: RIDE.Picking };
/** When the order reached the steps that lie behind it. */
export function progressOf(order: Order) {
  const { cart, placed, slot, status } = order;
  const due = slot ? Date.parse(slot.startDate) : placed;
  const timeOf = (step: Step) => {
    if (isRidden(cart)) return placed + (RIDE_STEPS[step] ?? RIDE.Delivering) * MINUTE;
    return step === 'extractTime' || status === 'Cancelled' ? placed + HOUR : due + HOURS[step] * HOUR;
  };
  return Object.fromEntries(stepsOf(order).map((step) => [step, localTime(Math.min(now(), timeOf(step)))]));
}

/** A line with who it came from and, once it has come, how much of it did. */
function orderedEntry(order: Order, entry: Entry, language: Language) {
  const { product, purchasedQuantity, purchasedTotalPrice, isSDD } = entry;
  const seller = voucherSuppliers[product.code];
  const supplier = seller ? { code: seller.code, name: seller.name[language] } : entry.supplier;
  const came = purchasedQuantity - (order.missing?.[product.code] ?? 0);
  return {
    ...entry,
    isSDD: isSDD || seller !== undefined,
    supplier,
    product: {
      ...product,
      zuduIsSDD: isSDD || seller !== undefined,
      supplierName: supplier?.name,
      virtualProductType: product.zuduIsVirtualProduct ? (seller ? 'SUPPLIER_VOUCHER' : 'CF_VOUCHER') : undefined,
    },
    ...(isDone(order) && {
      purchasedFulfilledQty: came,
      purchasedFulfilledAmount: money((purchasedTotalPrice.value * came) / (purchasedQuantity || 1)),
    }),
  };
}

/** What a cart does not know yet: who sells the vouchers, what was missing, and what is given back. */
export function detailsOf(order: Order, record: ReturnType<typeof cartRecord>, language: Language) {
  const entries = record.entries.map((entry) => orderedEntry(order, entry, language));
  const missing = entries.reduce(
    (sum, { purchasedTotalPrice, purchasedFulfilledAmount = purchasedTotalPrice }) =>
      sum + purchasedTotalPrice.value - purchasedFulfilledAmount.value,
    0,
  );
  const sellers = entries.flatMap(({ product }) => voucherSuppliers[product.code] ?? []);
  return {
    entries,
    // Nobody pays for what did not come.
    amountToPay: money(record.amountToPay.value - missing),
    surveyDetail: { isSurveyEligible: isDone(order), ...(inLanguage(order.survey ?? {}, language) as object) },
    donationProductCartType: entries.every(({ purchasedQuantity }) => !purchasedQuantity) ? 'DONATION_ONLY' : undefined,
    virtualProductPDFDataList: {
      entry: sellers
        .filter(({ hasDocument }) => hasDocument)
        .map(({ code }) => ({ key: code, value: `/medias/vouchers/${order.number}/${code}.pdf` })),
    },
    returnRequests: data.requests
      .filter(({ code }) => order.requests?.includes(code))
      .map(({ code, type }) => ({ trimmedCode: code, type })),
  };
}
