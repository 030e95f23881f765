import { groupDigits } from './text';

interface Price {
  formattedValue?: string;
}

/** A price as the app writes it, "$36.80". Servers name the currency too. */
export const priceText = ({ formattedValue = '' }: Price = {}) => formattedValue.replace('HK', '');

/** An amount that an offer names, with its cents only where it has some: "$50", "$36.80". */
export const offerText = (amount: number) =>
  `$${groupDigits(Number.isInteger(amount) ? String(amount) : amount.toFixed(2))}`;
