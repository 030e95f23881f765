import type { CartEntry } from '@/services/cart/records';
import { getAddBatchModificationOutcome } from '@/utils/cart/errors';
import { callAll } from '../../outcomes';
import { showAddBatchProductStatusErrorToast, showFailedAddsToast } from '../addToasts';
import type { AddResult } from '../linesSlice';
import { reportQuantityChange } from './addReports';
import type { AddContext, AddToCartParams } from './addRequest';

/** A refused add, by the code of its message. */
type Refusal = 'maxOrderQuantityExceeded' | 'fail';

/** An add, with everything needed to finish it. */
export interface PendingAdd {
  request: AddToCartParams;
  context: AddContext;
  /** Shows a message that the product has been added to the cart, or removed. */
  confirm?: () => void;
  /** An earlier change of the same product, which this one replaces. */
  replaced?: PendingAdd;
}

export const refuseAdd = ({ request, replaced }: PendingAdd, quantity: number) => {
  callAll(() => request.onFailure?.(quantity), request.onFinish);
  if (replaced) refuseAdd(replaced, quantity);
};
const failAdd = ({ request, replaced }: PendingAdd) => {
  callAll(request.addToCartFailure, request.onFinish);
  if (replaced) failAdd(replaced);
};
/** The lists whose failed adds are reported to analytics. */
const REPORTED_LISTS = ['receipt', 'recentlyview'];
const isReported = ({ context }: PendingAdd) => REPORTED_LISTS.includes(context.comeFrom ?? '');

/** Finishes adds that failed together, with a single message to the shopper. */
export function failAdds(adds: readonly PendingAdd[], failure: AddResult) {
  showFailedAddsToast(failure, adds.some(isReported));
  for (const add of adds) failAdd(add);
}

function outcomeOf({ comeFrom }: AddToCartParams, answer: AddResult): 'added' | 'failed' | Refusal {
  const made = getAddBatchModificationOutcome(answer);
  if (made.outcome !== 'added') return made.outcome === 'error' ? made.errorMessageCode : 'failed';
  const { statusCode = 'success', quantityAdded } = answer;
  // On the product page, hitting the purchase limit is reported as a refusal, even if some items were added.
  const isTooLittle = quantityAdded === 0 || (comeFrom === 'PDP' && statusCode === 'maxOrderQuantityExceeded');
  return statusCode !== 'success' && isTooLittle ? 'maxOrderQuantityExceeded' : 'added';
}

interface Change {
  /** The line before the change. */
  line?: CartEntry;
  isNew?: boolean;
  /** Quantity added to the cart. */
  added?: number;
}

/**
 * Finishes an add, whether it was queued or sent separately: interprets the answer, calls the caller back, shows a
 * message and reports it. Returns whether the add succeeded.
 */
export function endAdd(add: PendingAdd, answer: AddResult, { line, isNew = true, added }: Change = {}) {
  const { request, context, confirm, replaced } = add;
  const { statusCode, entry, quantityAdded, quantity = line?.quantity ?? 0 } = answer;
  const outcome = outcomeOf(request, answer);
  if (outcome === 'failed') {
    failAdds([add], answer);
    return false;
  }

  const isAdded = outcome === 'added';
  const addedQuantity = isAdded ? (added ?? quantityAdded ?? request.quantity) : quantityAdded;
  // Donations are not reported as added to the cart.
  // The callers must be notified even if a report fails: some of them cover the app until then.
  if (addedQuantity && !request.donationQty)
    callAll(() => reportQuantityChange(add, addedQuantity, isNew ? entry?.product : undefined, line));
  if (!isAdded) {
    refuseAdd(add, quantity);
    showAddBatchProductStatusErrorToast(outcome, isReported(add));
  } else if (statusCode === 'lowStock') {
    refuseAdd(add, quantity);
    confirm?.();
  } else {
    const onSuccess = request.isAdditionalCart ? undefined : context.addToCartSuccess;
    callAll(
      () => request.addToCartSuccess?.({ response: answer, added: addedQuantity }),
      () => onSuccess?.({ response: answer }),
      request.onFinish,
    );
    if (replaced) refuseAdd(replaced, quantity);
    if (!request.hideMsg) confirm?.();
  }
  return isAdded;
}
