/*
 * Saves changed quantities, donations and removals of cart lines, showing them in the store before
 * the server has confirmed them. Both workers run `showEdits` first, then wait for their turn in
 * `queueCartChange`. From there `saveEdits` leads to `sendAndReload`, which has `sendEdits`
 * compare the edits with the latest lines, send what differs and throw on a shortage, and then
 * loads the cart again whatever the outcome. `queue_batchRemove` is shared: `batchRemove` fills
 * it, one turn may serve several of its requests, and `sendAndReload` takes them out just before
 * the reload.
 */
import { delay, put, select, type SagaGenerator } from 'typed-redux-saga';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { Loading } from '@/components/loading/Loading';
import { Toast } from '@/components/toast/Toast';
import { ifStillOnScreen, NavigationService } from '@/navigation/NavigationService';
import type { OrderEntry } from '@/services/cart/linesApi';
import type { CartEntry, CartModification } from '@/services/cart/records';
import { GENERAL_HYBRIS_ERR_MSG, getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { boughtOf } from '@/utils/cart/products';
import {
  type CartEditRequest,
  findEditedLine,
  queue_batchRemove,
  type QuantityEdit,
  type QueuedEditRequest,
  withoutRemoved,
  totalQuantityOf,
} from '@/utils/cart/removals';
import { runWithCallbacks, toUserFacingError, callForEach } from '../../outcomes';
import type { RootState } from '../../reducers';
import type { Workers } from '../../watch';
import { dropQueuedAdds } from '../adding/addQueue';
import { cartErrorText } from '../addToasts';
import type { CartAnswer } from '../linesSlice';
import { isRefreshing, reloadCart } from '../loading/refresh';
import { shownDonation, shownQuantity } from '../quantitiesSlice';
import { type CartKey, currentCartKey } from '../selectors';
import CartActions from '../slice';
import { findCart, queueCartChange, isSameCart, nextChangeId } from './changes';
import { requireFullQuantity, isLineRefusalCode, lineRefusalError } from './refusals';
import { hasWantedQuantity, updateLines } from './updateLines';

/**
 * A line with no bought pieces but a donation is kept: `qty` 0 with `isFA` and `donationQty` 2 is
 * a change, not a removal. Without `isFA` the donation is ignored.
 */
const isRemoval = ({ qty, isFA, donationQty }: QuantityEdit) => !qty && !(isFA && donationQty);

/** Whether only the donation changes, so that earlier changes to the bought quantity still apply. */
const keepsBought = ({ isFA, isBoughtChanged }: QuantityEdit) => isFA === true && !isBoughtChanged;

/**
 * The quantity leaves out donated pieces, because `hasWantedQuantity` compares it with the line's
 * quantity less its donation. An undefined donation matches whatever the line has.
 */
const orderEntryOf = (edit: QuantityEdit, entryNumber?: number): OrderEntry => ({
  entryNumber,
  donationQuantity: edit.isFA ? edit.donationQty : undefined,
  quantity: keepsBought(edit) ? edit.qty : totalQuantityOf(edit),
});

/** An earlier change can have changed the bought quantity, and added or removed free items. */
const withLatestLine = (edit: QuantityEdit, line?: CartEntry): QuantityEdit => ({
  ...edit,
  autoAddedQuantity: line?.autoAddedQuantity,
  qty: keepsBought(edit) ? boughtOf(line) : edit.qty,
});

function brandIn(data: NonNullable<QuantityEdit['productData']>) {
  if ('masterBrand' in data) return data.masterBrand;
  return 'product' in data ? data.product?.masterBrand : undefined;
}

function reportLine({ entry, quantityAdded = 0 }: CartModification, edits: readonly QuantityEdit[]) {
  const product = entry?.product ?? {};
  if (quantityAdded >= 0) return NexoClient.postNexoAddToBasket(product);
  const data = edits.find(({ productCode }) => productCode === product.code)?.productData ?? {};
  NexoClient.postNexoRemoveFromBasket({ ...product, masterBrand: brandIn(data), count: -quantityAdded });
}

function* sendEdits(cartAtTap: CartKey, edits: readonly QuantityEdit[], onLoad: () => void) {
  if (!edits.length) return onLoad();
  const cart = yield* findCart(cartAtTap);
  const { lines } = cart;
  // Checked against the lines from before the update, so a line that this request itself removes
  // does not count as gone.
  const isGone = (edit: QuantityEdit) => !findEditedLine(lines, edit);
  // Each line once: a busy phone reports a double tap on "Remove" as two removals. The server might carry out the second
  // one on the line that has moved up.
  const wantedByLine = new Map(
    edits.map((edit) => {
      // A later edit of the same line replaces the earlier one in the map. Edits whose line was
      // not found share the key undefined and are left out of the entries below.
      const line = findEditedLine(lines, edit);
      return [line, orderEntryOf(withLatestLine(edit, line), line?.entryNumber)] as const;
    }),
  );
  // A line with `quantity` 5 and 2 donated pieces already has a wanted quantity of 3, so it is not
  // sent if the donation is also right.
  const orderEntries = [...wantedByLine].flatMap(([line, wanted]) =>
    line && !hasWantedQuantity(line, wanted) ? [wanted] : [],
  );
  if (edits.some(isRemoval)) yield* put(CartActions.setBatchingRemove(true));
  onLoad();
  if (orderEntries.length) {
    const cartModifications = yield* updateLines(cart, orderEntries);
    // The shopper can turn to another cart during the request. The changes are then still
    // reported, but must not enter the cart that is shown now.
    const isShown = isSameCart(cart, yield* select(currentCartKey));
    for (const response of cartModifications) {
      reportLine(response, edits);
      if (isShown) yield* put(CartActions.addToCartSuccess({ response }));
    }
    // A separate loop, so that all answers are reported and stored before the first shortage
    // throws.
    for (const response of cartModifications) requireFullQuantity(response);
  }
  // A product that has left the cart can be removed once more, but not changed.
  if (edits.some((edit) => isGone(edit) && !isRemoval(edit))) throw lineRefusalError('fail');
}

function showFailure(error: ApiError) {
  const code = getHybrisErrorCode(error);
  const options = { duration: 2000, position: Toast.positions.BOTTOM };
  if (isLineRefusalCode(code)) return Toast.show(cartErrorText(code), options);
  const text = cartErrorText('ItemsRemoveFailure');
  Toast.show(code === GENERAL_HYBRIS_ERR_MSG ? text : `${text} (${code})`, options);
}

type Requests = readonly [QueuedEditRequest, ...QueuedEditRequest[]];

function* sendAndReload(requests: Requests): SagaGenerator<CartAnswer | undefined> {
  const { cameFrom = '', isShow3DotLoading } = requests.at(-1) ?? {};
  const quantities = requests.flatMap(({ editingQuantity }) => editingQuantity);
  const goBackIfHere = ifStillOnScreen(NavigationService.goBack);
  if (isShow3DotLoading !== false) Loading.show(true, true);
  yield* put(CartActions.setUpdatingProduct(true));
  // Takes the finished requests out before loading, in place because other modules hold the same
  // array. With A, B and C queued and A and B sent, C stays for its own turn.
  const reloadLines = () => {
    const waiting = queue_batchRemove.filter((request) => !requests.includes(request));
    queue_batchRemove.splice(0, queue_batchRemove.length, ...waiting);
    return runWithCallbacks({}, reloadCart({ isShow3DotLoading: false }));
  };
  try {
    yield* sendEdits(requests[0].cart, quantities, () => callForEach(requests, ({ onLoad }) => onLoad?.()));
    const { answeredEntries: lines } = yield* select(({ cart }: RootState) => cart);
    const removed = queue_batchRemove.filter((request) => requests.includes(request));
    // The new cart has not arrived yet, and removed products must not reappear until then.
    yield* put(CartActions.setAnsweredEntries(lines && withoutRemoved(lines, removed)));
    if (!['cart-list', 'edit'].includes(cameFrom)) goBackIfHere();
    return yield* reloadLines();
  } catch (error) {
    showFailure(toUserFacingError(error));
    // Some of the changes may have been carried out before the error, so the lines are loaded
    // after a failure too.
    yield* reloadLines();
    // Products that could not be removed must reappear: they are still in the cart and would be paid for.
    yield* put(CartActions.updateCurrentCartWithBatchRemove());
    throw error;
  } finally {
    Loading.hideAlways();
    // Comes after the reload: settled any earlier, the steppers would fall back to the quantities
    // of the old cart.
    yield* put(CartActions.settleQuantities(requests.map(({ id }) => id)));
    yield* put(CartActions.setBatchingRemove(false));
    yield* put(CartActions.setUpdatingProduct(false));
  }
}

/** Saves the edits, and notifies every caller of the result. */
function* saveEdits(requests: Requests) {
  while (isRefreshing()) yield* delay(500);
  const callbacks = {
    onSuccess: (answer?: CartAnswer) => callForEach(requests, ({ onSuccess }) => onSuccess?.(answer)),
    onFailure: (code: string) => callForEach(requests, ({ onFailure }) => onFailure?.(code)),
    onFinally: () => callForEach(requests, ({ onFinally }) => onFinally?.()),
  };
  yield* runWithCallbacks(callbacks, sendAndReload(requests));
}

/** Shows the edited quantities on all steppers at once, before they are saved. */
function* showEdits(data: CartEditRequest): SagaGenerator<QueuedEditRequest> {
  // The cart at the time of the tap travels with the request, since its turn may come after the
  // shopper has switched carts.
  const cart = yield* select(currentCartKey);
  const id = nextChangeId();
  yield* dropQueuedAdds(data.editingQuantity.flatMap(({ productCode }) => productCode ?? []));
  const before = yield* select((state: RootState) => state.cart);
  const changes = data.editingQuantity.flatMap((edit) => {
    const { productCode: code, isFA, donationQty = 0 } = edit;
    if (!code) return [];
    const donated = shownDonation(before, code);
    // Example: 5 pieces are shown, 2 of them donated, and only the donation rises to 3. Then 5 - 2
    // = 3 are bought and the stepper goes to 3 + 3 = 6. Without `isFA` the shown donation is added
    // unchanged.
    const bought = keepsBought(edit) ? shownQuantity(before, code) - donated : (orderEntryOf(edit).quantity ?? 0);
    const to = bought + (isFA ? donationQty : donated);
    return [{ id, cart, code, to, free: edit.qty && edit.autoAddedQuantity, donated: isFA ? donationQty : undefined }];
  });
  yield* put(CartActions.changeQuantities(changes));
  return { ...data, id, cart };
}

export function* saveCart({ data }: { data: CartEditRequest }) {
  const request = yield* showEdits(data);
  yield* queueCartChange(() => saveEdits([request]));
}

/** Hides the lines at once. When its turn comes, a single request removes all lines that were hidden by then. */
export function* batchRemove({ data, onSuccess }: { data: CartEditRequest; onSuccess?: () => void }) {
  const request = yield* showEdits(data);
  queue_batchRemove.push(request);
  yield* put(CartActions.updateCurrentCartWithBatchRemove());
  // Means only that the lines are hidden. An `onSuccess` inside `data` waits for the server's
  // answer.
  onSuccess?.();
  yield* queueCartChange(function* () {
    // An earlier turn may have taken this request along: after two quick removals the first turn
    // sends both, and the second finds nothing to send.
    const [first, ...others] = queue_batchRemove.filter(({ cart }) => isSameCart(cart, request.cart));
    if (first) yield* saveEdits([first, ...others]);
  });
}

export const workers = { batchRemove, saveCart } satisfies Workers<typeof CartActions>;
