import { call } from 'typed-redux-saga';
import { CartApi } from '@/services/cart/CartApi';
import type { OrderEntry } from '@/services/cart/linesApi';
import type { CartEntry } from '@/services/cart/records';
import { stripBpPrefix } from '@/utils/cart/ids';
import { boughtOf } from '@/utils/cart/products';
import { findEditedLine } from '@/utils/cart/removals';
import { answerForProduct } from '../adding/unansweredAdds';
import type { CartWithLines } from './changes';
import { lineRefusalError } from './refusals';

const codeOf = ({ product }: OrderEntry) => stripBpPrefix(product?.code ?? '');

/** Compares the cart's lines before and after an add, for each wanted product. */
const compareLines = (wanted: readonly OrderEntry[], lines: readonly CartEntry[], entries: readonly CartEntry[]) =>
  wanted.map((one) => {
    const { product, quantity = 0 } = one;
    const lineIn = (all: readonly CartEntry[]) => findEditedLine(all, { entry: -1, qty: 0, productCode: codeOf(one) });
    const before = boughtOf(lineIn(lines));
    const line = lineIn(entries);
    return { product, entryNumber: line?.entryNumber, before, missing: before + quantity - boughtOf(line), quantity };
  });
/** Whether all wanted products have been added to the cart since it had these lines. */
export const haveAllArrived = (...compared: Parameters<typeof compareLines>) =>
  compareLines(...compared).every(({ missing }) => missing <= 0);

/** Adds several products to the cart, all or none: if the set is incomplete, what was added is removed again. */
export function* addAllOrNone({ user, id, lines }: CartWithLines, wantedEntries: readonly OrderEntry[]) {
  let failure: unknown = lineRefusalError('fail');
  try {
    const { cartModifications = [] } = (yield* call(CartApi.addBatchProduct, user, id, wantedEntries)).data;
    if (wantedEntries.every((one) => answerForProduct(codeOf(one), cartModifications)?.quantityAdded === one.quantity))
      return;
  } catch (error) {
    failure = error;
  }
  // The products may have been added even though the answer was lost. The shopper may have opened another cart since.
  const { entries = [] } = yield* call(CartApi.getCart, user, id, { fields: 'FULL' });
  if (haveAllArrived(wantedEntries, lines, entries)) return;
  const surplusLines = compareLines(wantedEntries, lines, entries)
    .filter(({ missing, quantity }) => missing < quantity)
    .map(({ product, entryNumber, before }) => ({ product, entryNumber, quantity: before }));
  if (surplusLines.length) yield* call(CartApi.updateBatchProduct, user, id, surplusLines);
  throw failure;
}
