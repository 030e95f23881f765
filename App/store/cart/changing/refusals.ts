import type { CartModification } from '@/services/cart/records';
import type { ApiError } from '@/services/http/options';

const CODES = ['maxOrderQuantityExceeded', 'fail'] as const;
type Code = (typeof CODES)[number];
export const isLineRefusalCode = (code: string): code is Code => CODES.some((one) => one === code);

/** An error like the server's, for a line that was not changed as requested. */
export const lineRefusalError = (msgCode: Code): ApiError => ({ message: '', data: { errors: [{ msgCode }] } });

const SHORTAGES = ['noStock', 'lowStock', 'maxOrderQuantityExceeded'];
/** Throws if the request succeeded, but not with the quantity that the shopper asked for. */
export function requireFullQuantity({ statusCode = '', totalItems }: CartModification) {
  if (typeof totalItems === 'number') return;
  if (SHORTAGES.includes(statusCode)) throw lineRefusalError('maxOrderQuantityExceeded');
  if (statusCode === 'fail') throw lineRefusalError('fail');
}
