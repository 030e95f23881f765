import type { Order, OrderEntry } from '@/services/orders/records';
import { boughtOf } from '@/utils/cart/products';
import { ProperStatus } from '@/utils/orders/OrderStatusModel';

interface Group {
  name: string;
  goods: readonly OrderEntry[];
}

/** Groups lines by supplier, in order of first appearance. */
function groupBySupplier(entries: readonly OrderEntry[]): Group[] {
  const groups = new Map<string, OrderEntry[]>();
  for (const entry of entries) {
    const name = entry.supplier?.name ?? entry.product?.supplierName ?? '';
    groups.set(name, [...(groups.get(name) ?? []), entry]);
  }
  return [...groups].map(([name, goods]) => ({ name, goods }));
}

/** Whether the food bank gets all items of a line, so that none are delivered to the shopper. */
const isDonated = (entry: OrderEntry) => Boolean(entry.donationQuantity) && boughtOf(entry) === 0;

/**
 * Groups the lines of an order by delivery: from the shop, from each supplier, as vouchers, or donated. If the page has no
 * card for the food bank, donated products stay among the others, so that none are missing.
 */
export function deliveriesOf({ entries = [], donationProductCartType, properStatus }: Order, hasMealBank: boolean) {
  const listedEntries = hasMealBank ? entries.filter((entry) => !isDonated(entry)) : entries;
  const boughtEntries = donationProductCartType === 'DONATION_ONLY' ? [] : listedEntries;
  const goods = boughtEntries.filter(({ product }) => !product?.zuduIsVirtualProduct);
  const virtual = boughtEntries.filter(({ product }) => product?.zuduIsVirtualProduct);
  const isLoyalty = ({ product }: OrderEntry) => product?.virtualProductType === 'CF_VOUCHER';
  const isSupplied = ({ product }: OrderEntry) => product?.zuduIsSDD === true;
  return {
    own: goods.filter(({ isSDD }) => !isSDD),
    supplied: groupBySupplier(goods.filter((entry) => entry.isSDD && isSupplied(entry))),
    loyaltyVouchers: virtual.filter(isLoyalty),
    vouchers:
      properStatus === ProperStatus.Cancelled
        ? []
        : groupBySupplier(virtual.filter((entry) => isSupplied(entry) && !isLoyalty(entry))),
    donated: entries.filter(({ donationQuantity = 0 }) => donationQuantity > 0),
  };
}
