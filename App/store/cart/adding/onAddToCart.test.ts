/*
 * Runs onAddToCart against a real store in which a small saga answers for the cart service. That
 * saga takes a dispatched add and replies at once with whatever the `add` mock returns, so a test
 * picks the outcome by setting the mock first. Toasts and popups land in arrays instead of on a
 * screen, and the overlay and caller callbacks are mocks. Closing a recorded alert plays the
 * customer's part and may itself start another add.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { takeEvery } from 'typed-redux-saga';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { setLoadingView } from '@/components/loading/Loading';
import { type PopupOptions, setPopupOpener } from '@/components/popup/Popup';
import { setToastView } from '@/components/toast/Toast';
import type { AddedItem } from '@/services/cart/linesApi';
import { setLocalErrorMessageList } from '@/services/http/errorMessages';
import { setAppStore } from '@/store/AppStore';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import type { AddAnswered } from '../linesSlice';
import { onAddToCart } from './onAddToCart';
import CartActions, { CartTypes } from '../slice';

const ADDED = 'Added to your cart';
const UNAVAILABLE = 'This item is not available now.';

/** What comes of an add, by its item. */
const add = vi.fn<(item: AddedItem) => AddAnswered>();
type Adding = ReturnType<typeof CartActions.addProduct>;
function* adding() {
  yield* takeEvery(CartTypes.ADD_PRODUCT, ({ item, onAnswer }: Adding) => onAnswer(add(item)));
}
const toasts: unknown[] = [];
const alerts: PopupOptions[] = [];
const overlay = { show: vi.fn(), hidden: vi.fn(), pin: vi.fn() };
const callbacks = {
  setAddToCartCounter: vi.fn(),
  addToCartLoading: vi.fn(),
  addToCartSuccess: vi.fn(),
  getCartMini: vi.fn(),
  addToCartFailure: vi.fn(),
  setShowModalFalse: vi.fn(),
  setAppUpdatedTrue: vi.fn(),
  clearItemCache: vi.fn(),
};
/**
 * Removes the newest alert as well as cancelling it, so a later look at `alerts` finds just those
 * still open. With none open it does nothing.
 */
const closeAlert = () => alerts.pop()?.onCancel?.((done) => done?.());

beforeEach(() => {
  setAppStore(createAppStore(reducers, adding, []).store);
  setLocalErrorMessageList();
  setLoadingView(overlay);
  setToastView({ show: (text) => toasts.push(text), hide() {} });
  setPopupOpener((_kind, options) => {
    alerts.push(options);
    return { show() {}, hidden() {} };
  });
});
afterEach(() => {
  closeAlert();
  // Emptied in place, because the toast view pushes into this same array.
  toasts.length = 0;
  vi.clearAllMocks();
});

// An answer without a status counts as added, and so does low stock. The three unavailable rows
// reach one text by different routes: a status mapped to a code, a string code and a numeric one.
it.each([
  [{ statusCode: 'success' }, ADDED],
  [{ totalItems: 3 }, ADDED],
  [{ statusCode: 'lowStock', quantityAdded: 1 }, ADDED],
  [{ statusCode: 'noStock' }, UNAVAILABLE],
  [{ errorCode: '2400003', message: 'no' }, UNAVAILABLE],
  [{ code: 2400003, message: 'no' }, UNAVAILABLE],
  [{ message: 'Sorry', code: 'E1' }, 'Sorry'],
  [{ message: '' }, 'Something went wrong. Please try again.'],
])('after %o it says: %s', async (answer, text) => {
  add.mockReturnValue(answer);
  const itemCache = { itemCode: 'BP_1', quantity: 2 };
  expect(await onAddToCart({ ...callbacks, itemCache })).toBe(answer);
  expect(toasts).toEqual([text]);
  if (text === ADDED) expect(callbacks.getCartMini).toHaveBeenCalledWith({ comeFrom: 'addToCart' });
  else expect(callbacks.addToCartFailure).toHaveBeenCalledWith({ ...itemCache, ...answer });
  expect(callbacks.addToCartSuccess).toHaveBeenCalledTimes(text === ADDED ? 1 : 0);
  expect(callbacks.clearItemCache).toHaveBeenCalledOnce();
  expect(overlay.hidden).toHaveBeenCalledOnce();
});

it('adds what is left in stock once the customer has read that there is less', async () => {
  // The module remembers the last refusal across tests, so these wishes, '1_9' and '2_9', must
  // differ from the 'BP_1_2' refused above.
  const ask = (itemCode: string) => onAddToCart({ ...callbacks, itemCache: { itemCode, quantity: 9 } });
  add.mockReturnValue({ message: '', errorCode: '2400009', data: { stock: 4 } });
  await ask('1');
  add.mockReturnValue({ statusCode: 'success' });
  closeAlert();
  // The second add is started without its promise being handed back, so the test has to poll for
  // its toast.
  await vi.waitFor(() => expect(toasts).toEqual([ADDED]));
  expect(add.mock.lastCall?.[0]).toMatchObject({ itemCode: '1', quantity: 4 });

  // The same wish again opens no second alert, and with nothing left there is nothing to add.
  add.mockReturnValue({ message: '', errorCode: '2400009', data: { stock: 0 } });
  await ask('1');
  expect(alerts).toEqual([]);
  await ask('2');
  expect(alerts).toHaveLength(1);
  closeAlert();
  // Four adds: 9 of item 1, the remaining 4, 9 of item 1 again, and 9 of item 2. Closing the last
  // alert adds nothing, since its stock is 0.
  expect(add).toHaveBeenCalledTimes(4);
});

it('tells of a recommendation that led to the cart, and not of a donation', async () => {
  const basket = vi.spyOn(NexoClient, 'postNexoAddToBasket').mockReturnValue(undefined);
  add.mockReturnValue({ statusCode: 'success' });
  const [product, from] = [{ code: '1' }, { recommendation_id: 'r' }];
  const item = { itemCode: '1', quantity: 0, nexoRecommandProduct: product };
  await onAddToCart({ ...callbacks, itemCache: item });
  expect(basket).not.toHaveBeenCalled();
  await onAddToCart({ ...callbacks, itemCache: { ...item, nexoReferrerData: from } });
  expect(basket).toHaveBeenCalledWith(product, undefined, from);
  // A quantity of 0 still runs the success path but shows no toast.
  expect(toasts).toEqual([]);
});
