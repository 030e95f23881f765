/*
 * Sends the requests that change a cart's lines, and keeps two counters that other modules can
 * read. Adds are chained on `lastAdd`, so each is sent only after the one before it has been
 * answered, while `addRequests.pending` tells how many are unfinished. The methods are wrapped in
 * `counted`, which raises `cartChanges.ended` once a call settles. Comparing that number before
 * and after loading a cart shows whether a change ended in between.
 */
import { cartPath, remove, send, sendForm, sendForResult, userPath } from '@/services/http/commerce';
import type { ApiError, CallOptions } from '@/services/http/options';
import { stripBpPrefix } from '@/utils/cart/ids';
import type { CartEntry, CartModification, CartModifications, CartProduct, CartWsDTO } from './records';

export interface ItemToAdd {
  itemCode: string | number;
  quantity?: number;
  donationQty?: number;
}
export interface OrderEntry {
  product?: CartProduct;
  quantity?: number;
  entryNumber?: number;
  donationQuantity?: number;
  comeFrom?: string;
}
export const addRequests = { pending: 0 };
/**
 * The end of the queue. It must not reject, or the adds chained to it would be skipped; the
 * `catch` in `addToCart` ensures this.
 */
let lastAdd: Promise<unknown> = Promise.resolve();
const RELEASE = 100;

/** Adds products one at a time. If an add fails, it resolves to the error. */
async function addToCart(
  userId: string,
  cartId: string,
  { itemCode, quantity, donationQty }: ItemToAdd,
): Promise<CartModification & Partial<ApiError>> {
  // Raised before the first wait, so adds that are still queued count too.
  addRequests.pending += 1;
  // A zero amount becomes undefined and is left out of the form: item 7 with `quantity` 0 and
  // `donationQty` 1 is sent as `code=7&donationQty=1`.
  const fields = {
    code: stripBpPrefix(String(itemCode)),
    qty: quantity || undefined,
    donationQty: donationQty || undefined,
  };
  // The path is built inside the chain, so an error thrown for an unusable ID also becomes a
  // result. Callers have to inspect the result, for instance its `code`, to notice a failure.
  const answer = lastAdd
    .then(() => sendForm<CartModification>('post', cartPath(userId, cartId, 'entries'), fields))
    .catch((error: ApiError) => error);
  lastAdd = answer;
  // The delay keeps `pending` above zero while the code that awaited this add starts its next
  // step.
  void answer.then(() => setTimeout(() => (addRequests.pending -= 1), RELEASE));
  return answer;
}

/** A product whose code has the prefix "BP_" is reduced to its code, without the prefix. */
const toBatchBody = (entries: readonly OrderEntry[]) => ({
  orderEntries: entries.map((entry) =>
    entry.product?.code?.includes('BP_') ? { ...entry, product: { code: stripBpPrefix(entry.product.code) } } : entry,
  ),
});

/** How many cart changes have ended, successful or not. An answer requested before the last one may not include it. */
export const cartChanges = { ended: 0 };

type Calls = Readonly<Record<string, (...args: never[]) => Promise<unknown>>>;
export const counted = <Api extends Calls>(calls: Api) =>
  Object.fromEntries(
    Object.entries(calls).map(([name, call]) => [
      name,
      async (...args: never[]) => {
        try {
          // The `await` is needed: with a bare `return`, `finally` would run as soon as the
          // request was started, and the change would count as ended too early.
          return await call(...args);
        } finally {
          cartChanges.ended += 1;
        }
      },
    ]),
  ) as Api;

/** Requests that change the lines of a cart. */
export const linesApi = counted({
  addToCart,
  setQuantity: (
    userId: string,
    cartId: string,
    {
      payload: { alreadyInCartItem, params },
    }: { payload: { alreadyInCartItem: CartEntry; params: { quantity?: number; donationQty?: number | null } } },
  ) => {
    const { quantity, donationQty } = params;
    const path = cartPath(userId, cartId, 'entries', alreadyInCartItem.entryNumber ?? '');
    // A `donationQty` of 0 ends a donation, so only null and undefined select the form. Quantity 2
    // with donation 0 is sent as `{"donationQuantity":0,"quantity":2}`; quantity 0 without a
    // donation is a removal, sent as an empty form.
    return donationQty === undefined || donationQty === null
      ? sendForm<CartModification>('patch', path, { qty: quantity || undefined })
      : send<CartModification>('patch', path, { donationQuantity: donationQty, quantity: quantity ?? undefined });
  },
  addBatchProduct: (userId: string, cartId: string, entries: readonly OrderEntry[]) =>
    sendForResult<CartModifications>('post', cartPath(userId, cartId, 'entries', 'batch'), toBatchBody(entries)),
  updateBatchProduct: (userId: string, cartId: string, entries: readonly OrderEntry[]) =>
    sendForResult<CartModifications>('patch', cartPath(userId, cartId, 'entries', 'batch'), toBatchBody(entries)),
  // Sends the entries unchanged, whereas `updateBatchProduct` strips the "BP_" prefix first.
  batchUpdate: (userId: string, cartId: string, body: { orderEntries: readonly OrderEntry[] }) =>
    send<CartModifications>('patch', cartPath(userId, cartId, 'entries', 'batch'), body),
  deleteCartEntry: (userId: string, cartId: string, entryNumber: number) =>
    remove(cartPath(userId, cartId, 'entries', entryNumber)),
  ccsRemovedCartEntries: (
    userId: string,
    cartId: string,
    body: { removeAll: boolean; removedCartEntries: readonly { productCode?: string; freegift: boolean }[] | null },
  ) => send<{ removedCartEntries?: readonly CartEntry[] }>('post', cartPath(userId, cartId, 'entries', 'remove'), body),
  addCartForBundle: (userId: string, cartId: string, bundleCode: string) =>
    send('post', cartPath(userId, cartId, 'bundles', bundleCode)),
  updateCartFreeGiftItem: (
    userId: string,
    cartId: string,
    quantity: number,
    productCode: string,
    promoNumber: string | number,
  ) => send('put', cartPath(userId, cartId, 'freegifts', productCode), { quantity, promoNumber }),
  addShareListToCart: (userId: string, cartId: string, shareId: string) =>
    send('post', cartPath(userId, cartId, 'sharelist', shareId)),
  /** Moves the products from the guest's cart into the member's. */
  mergeCart: (
    userId: string,
    toGuid: string,
    fromGuid: string,
    { lang, ...options }: { lang?: string } & Pick<CallOptions, 'mayBeGone'> = {},
  ) => send<CartWsDTO>('post', userPath(userId, 'carts', 'merge'), { toGuid, fromGuid, lang }, options),
});
