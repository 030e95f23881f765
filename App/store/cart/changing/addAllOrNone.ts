import { call } from 'typed-redux-saga';
import { CartApi } from '@/services/cart/CartApi';
import type { OrderEntry } from '@/services/cart/linesApi';
import type { CartEntry } from '@/services/cart/records';
import { stripBpPrefix } from '@/utils/cart/ids';
import { boughtOf } from '@/utils/cart/products';
import { findEditedLine } from '@/utils/cart/removals';
import { answerForProduct } from '../adding/unansweredAdds';
import { getCart } from '../loading/loading';
import type { CartWithLines } from './changes';
import { lineRefusalError } from './refusals';

/** Adds several products to the cart, all or none: if the set is incomplete, what was added is removed again. */
export function* addAllOrNone({ user, id, lines }: CartWithLines, wanted: readonly OrderEntry[]) {
  const codeOf = ({ product }: OrderEntry) => stripBpPrefix(product?.code ?? '');
  let failure: unknown = lineRefusalError('fail');
  try {
    const { cartModifications = [] } = (yield* call(CartApi.addBatchProduct, user, id, wanted)).data;
    if (wanted.every((one) => answerForProduct(codeOf(one), cartModifications)?.quantityAdded === one.quantity)) return;
  } catch (error) {
    failure = error;
  }
  // The products may have been added even though the answer was lost.
  const { entries = [] } = (yield* getCart()) ?? {};
  const changes = wanted.map((one) => {
    const { product, quantity = 0 } = one;
    const lineIn = (all: readonly CartEntry[]) => findEditedLine(all, { entry: -1, qty: 0, productCode: codeOf(one) });
    const before = boughtOf(lineIn(lines));
    const line = lineIn(entries);
    return { product, entryNumber: line?.entryNumber, before, missing: before + quantity - boughtOf(line), quantity };
  });
  if (changes.every(({ missing }) => missing <= 0)) return;
  const surplus = changes
    .filter(({ missing, quantity }) => missing < quantity)
    .map(({ product, entryNumber, before }) => ({ product, entryNumber, quantity: before }));
  if (surplus.length) yield* call(CartApi.updateBatchProduct, user, id, surplus);
  throw failure;
}
