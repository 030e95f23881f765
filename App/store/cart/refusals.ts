import type { CartModification } from '@/services/cart/records';
import type { ApiError } from '@/services/http/options';
import { getAddBatchModificationOutcome } from '@/utils/cart/errors';

const CODES = ['maxOrderQuantityExceeded', 'fail'] as const;
type Code = (typeof CODES)[number];
export const isRefusedLine = (code: string): code is Code => CODES.some((one) => one === code);

/** A line that is not as the shopper wanted it, in the form of any other failure. */
export const refusal = (msgCode: Code): ApiError => ({ message: '', data: { errors: [{ msgCode }] } });

/** A request can succeed and its line be refused all the same. */
export function accept(modification: CartModification) {
  const outcome = getAddBatchModificationOutcome(modification);
  if (outcome.outcome === 'error') throw refusal(outcome.errorMessageCode);
}
