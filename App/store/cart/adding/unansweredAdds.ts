import { call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { CartApi } from '@/services/cart/CartApi';
import type { CartEntry, CartModification } from '@/services/cart/records';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import { checkAlreadyInCart } from '@/utils/cart/products';
import { toUserFacingError } from '../../outcomes';
import type { RootState } from '../../reducers';
import { NO_CART } from '../loading/loading';
import type { CartKey } from '../selectors';
import CartActions from '../slice';
import type { PlannedAdd } from './plan';

/** Remembers adds that failed, unless the server itself has refused them: it may still carry them out. */
export function* trackUnansweredAdds(codes: readonly string[], failure: unknown) {
  if (isRefusal(toUserFacingError(failure))) return;
  const { unansweredAdds } = yield* select(({ cart }: RootState) => cart);
  yield* put(CartActions.setUnansweredAdds([...unansweredAdds, ...codes]));
}

/** Call when the items have arrived or are being added again. */
export function* forgetUnansweredAdds(codes: readonly string[]) {
  const { unansweredAdds } = yield* select(({ cart }: RootState) => cart);
  const left = unansweredAdds.filter((code) => !codes.includes(code));
  if (left.length < unansweredAdds.length) yield* put(CartActions.setUnansweredAdds(left));
}

interface Added {
  code: string;
  /** The product's line before the add. */
  line?: CartEntry;
  /** Expected quantity of the line. */
  total: number;
}

export const answerForProduct = <Answer extends CartModification>(code: string, answers: readonly Answer[]) =>
  answers.find(({ entry }) => entry?.product?.code === code);

/**
 * Looks in the cart for changes whose answer was lost, because a retry would buy twice. Returns undefined if the cart
 * shows none of them, or if the server refused the request.
 */
export function* recoverLostAnswers(
  { user, id }: Required<CartKey>,
  wantedAdds: readonly Added[],
  failure: unknown,
): SagaGenerator<readonly CartModification[] | undefined> {
  if (isRefusal(toUserFacingError(failure))) return undefined;
  let entries: readonly CartEntry[] | undefined;
  try {
    ({ entries } = yield* call(CartApi.getCart, user, id, { fields: 'FULL' }));
  } catch {
    return undefined;
  }
  const results = wantedAdds.map(({ code, line, total }) => {
    const entry = checkAlreadyInCart({ entries }, code) ?? { product: { code } };
    const { quantity = 0, autoAddedQuantity = 0 } = entry;
    const quantityAdded = quantity - (line?.quantity ?? 0);
    // Free items that the server has added on top are part of the line, but were not requested.
    const newFreeItems = Math.max(0, autoAddedQuantity - (line?.autoAddedQuantity ?? 0));
    const isComplete = quantity === total || quantity === total + newFreeItems;
    const statusCode = isComplete ? 'success' : quantityAdded ? 'lowStock' : 'fail';
    return { entry, quantity, quantityAdded, statusCode };
  });
  return results.some(({ quantityAdded }) => quantityAdded) ? results : undefined;
}

/** Removes the surplus if the server carried out a lost add late, on top of the add that replaced it. */
export function* removeDuplicatedAdds<Answer extends CartModification>(
  { user, id }: Required<CartKey>,
  added: readonly Added[],
  answers: readonly Answer[],
): SagaGenerator<readonly Answer[]> {
  const { unansweredAdds } = yield* select(({ cart }: RootState) => cart);
  const repeated = added.filter(({ code }) => unansweredAdds.includes(code));
  if (!repeated.length) return answers;
  yield* forgetUnansweredAdds(repeated.map(({ code }) => code));
  const doubtful = repeated.filter(
    ({ code, line, total }) => !line && (answerForProduct(code, answers)?.quantity ?? 0) > total,
  );
  if (!doubtful.length) return answers;
  try {
    const cart = yield* call(CartApi.getCart, user, id, { fields: 'FULL' });
    const surplusLines = doubtful.flatMap(({ code, total }) => {
      // Free items that come with the product are part of its quantity.
      const { entryNumber, quantity = 0, autoAddedQuantity = 0 } = checkAlreadyInCart(cart, code) ?? {};
      const wanted = total + autoAddedQuantity;
      return quantity > wanted ? [{ entryNumber, product: { code }, quantity: wanted }] : [];
    });
    if (surplusLines.length) yield* call(CartApi.updateBatchProduct, user, id, surplusLines);
    return answers.map((answer) => {
      const corrected = surplusLines.find(({ product }) => product.code === answer.entry?.product?.code);
      return corrected ? { ...answer, quantity: corrected.quantity } : answer;
    });
  } catch {
    // The answers include the surplus, so the shopper sees it in the cart.
    return answers;
  }
}

/**
 * Sends either additions or new totals of existing lines. Returns what came of them, even if the answer is lost, and
 * throws if nothing did.
 */
export function* sendPlans(plans: readonly PlannedAdd[], cart: Required<CartKey>) {
  const isNew = plans.some((plan) => plan.isNew);
  const entries = plans.flatMap(({ entry }) => entry ?? []);
  try {
    const send = isNew ? CartApi.addBatchProduct : CartApi.updateBatchProduct;
    const { cartModifications } = (yield* call(send, cart.user, cart.id, entries)).data;
    if (!cartModifications) throw NO_CART;
    return yield* removeDuplicatedAdds(cart, plans, cartModifications);
  } catch (error) {
    const recovered = yield* recoverLostAnswers(cart, plans, error);
    if (recovered) return recovered;
    const codes = plans.map(({ code }) => code);
    if (isNew) yield* trackUnansweredAdds(codes, error);
    throw error;
  }
}
