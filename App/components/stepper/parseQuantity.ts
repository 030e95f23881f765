import { normalizeContact } from '@/utils/text';

interface Limits {
  /** The available quantity: the stock, or the limit per order. */
  max: number;
  /** The purchase limit per customer. */
  maxAllowedBuyQty?: number | null;
  /** A message for the shopper. If it is set, numbers above `max` cannot even be typed. */
  immediatelyStopOutOfRangeAndToast?: string;
}

/** Parses a typed quantity and clamps it to the limits. `limitedBy` says which limit applied. */
export function parseQuantity(
  text: string,
  { max, maxAllowedBuyQty, immediatelyStopOutOfRangeAndToast }: Limits,
): { typed: number | ''; limitedBy?: 'stopped' | 'stock' | 'purchaseLimit' } {
  if (!text) return { typed: '' };
  const quantity = Number.parseInt(normalizeContact(text), 10) || 1;
  if (immediatelyStopOutOfRangeAndToast && quantity > max) return { typed: max, limitedBy: 'stopped' };
  // Without a purchase limit the number is cut when the shopper has finished typing.
  if (maxAllowedBuyQty == null || quantity <= Math.min(max, maxAllowedBuyQty)) return { typed: quantity };
  return { typed: Math.min(max, maxAllowedBuyQty), limitedBy: maxAllowedBuyQty > max ? 'stock' : 'purchaseLimit' };
}
