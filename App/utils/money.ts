import { groupDigits } from './text';

interface Price {
  formattedValue?: string;
}

/** A price as the app shows it, "$36.80". Servers send "HK$36.80". */
export const formatPrice = ({ formattedValue = '' }: Price = {}) => formattedValue.replace('HK', '');

/** An amount in an offer, with cents only if it has any: "$50", "$36.80". */
export const formatAmount = (amount: number) =>
  `$${groupDigits(Number.isInteger(amount) ? String(amount) : amount.toFixed(2))}`;

/** The price of several items. Without rounding, three for $29.90 each would be $89.69999999999999. */
export const multiplyPrice = (price: number, quantity: number) => Math.round(price * quantity * 100) / 100;
