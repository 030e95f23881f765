import type { CartModification } from '@/services/cart/records';
import type { ApiError } from '@/services/http/options';

const CODES = ['maxOrderQuantityExceeded', 'fail'] as const;
type Code = (typeof CODES)[number];
export const isRefusedLine = (code: string): code is Code => CODES.some((one) => one === code);

/** A line that is not as the shopper wanted it, in the form of any other failure. */
export const refusal = (msgCode: Code): ApiError => ({ message: '', data: { errors: [{ msgCode }] } });

const SHORTAGES = ['noStock', 'lowStock', 'maxOrderQuantityExceeded'];
/** A request can succeed and its line still not be what the shopper has asked for. */
export function accept({ statusCode = '', totalItems }: CartModification) {
  if (typeof totalItems === 'number') return;
  if (SHORTAGES.includes(statusCode)) throw refusal('maxOrderQuantityExceeded');
  if (statusCode === 'fail') throw refusal('fail');
}
