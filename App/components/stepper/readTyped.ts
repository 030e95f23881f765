import { normalizeContact } from '@/utils/text';

interface Limits {
  /** What is available at all: the stock, or the most that one order takes. */
  max: number;
  /** What one customer may buy. */
  maxAllowedBuyQty?: number | null;
  /** With this text for the shopper, nothing above `max` can even be typed. */
  immediatelyStopOutOfRangeAndToast?: string;
}

/** The number that a typed text stands for, cut to the limits, and why it was cut. */
export function readTyped(
  text: string,
  { max, maxAllowedBuyQty, immediatelyStopOutOfRangeAndToast }: Limits,
): { typed: number | ''; cut?: 'stopped' | 'stock' | 'purchaseLimit' } {
  if (!text) return { typed: '' };
  const typed = Number.parseInt(normalizeContact(text), 10) || 1;
  if (immediatelyStopOutOfRangeAndToast && typed > max) return { typed: max, cut: 'stopped' };
  // Without a purchase limit the number is cut when the shopper has finished typing.
  if (maxAllowedBuyQty == null || typed <= Math.min(max, maxAllowedBuyQty)) return { typed };
  return { typed: Math.min(max, maxAllowedBuyQty), cut: maxAllowedBuyQty > max ? 'stock' : 'purchaseLimit' };
}
