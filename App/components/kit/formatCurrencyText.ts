import type { ReactNode } from 'react';
import { groupDigits } from '@/utils/text';

function shortenPrice(text: string) {
  const digits = text.replace(/[^\d.]/g, '');
  if (!text.includes('$') || !/^\d*\.?\d+$/.test(digits) || !Number.isInteger(Number(digits))) return text;
  return text.replace(groupDigits(digits), groupDigits(String(Number(digits))));
}

/** Removes the decimals of whole amounts: "$1,234.00" becomes "$1,234". */
export function formatCurrencyText(value: string): string;
export function formatCurrencyText(value: ReactNode): ReactNode;
export function formatCurrencyText(value: ReactNode): ReactNode {
  if (Array.isArray(value)) return value.map((part: ReactNode) => formatCurrencyText(part));
  return typeof value === 'string' ? shortenPrice(value) : value;
}
