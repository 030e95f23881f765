/*
 * Tests the loader behind a product page against a sandbox of the shop's server and the app's
 * store, without rendering anything. A helper plays the part of the page: it merges the loader's
 * updates into `facts`, says whether the page is in front and records whether it was left. The
 * tests change the cart, the clock or the sandbox's failures, and then compare the facts and the
 * number of requests. The helper does not subscribe to the store, so the tests call
 * `handleStoreChange` themselves after a change.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Popup, type PopupHandle } from '@/components/popup/Popup';
import { NavigationService } from '@/navigation/NavigationService';
import { PromotionApi } from '@/services/promotions/PromotionApi';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { openSandbox } from '../../../tests/sandbox';
import { createProductPageLoader } from './createProductPageLoader';
import { isSaleRunning } from './flashSale';
import type { ProductPageData } from './productPageData';

const shop = openSandbox();
/**
 * Counts the requests since the start of the test whose decoded address contains the text. A final
 * “?” matters: “/products/102001?” leaves out “/products/102001/multiBuy”.
 */
const requestCount = (path: string) => shop.requests.filter(({ url }) => decodeURIComponent(url).includes(path)).length;
const goTo = (selectedDistrict: string) =>
  store.dispatch(
    CartActions.setCurrentCart({ selectedDistrict, deliveryMode: { type: 'HOME', code: 'HomeDelivery-zuvar' } }),
  );
/**
 * Settles through the callbacks of the action, so that a test can wait until the store has been
 * chosen.
 */
const collectFrom = (storeId: string) =>
  new Promise<void>((resolve, reject) =>
    store.dispatch(CartActions.setPickUpStore({ storeId, pickupExpressEligible: true }, resolve, reject)),
  );

/**
 * Opens a page the way a component would. `Object.assign` returns the same `page` object that the
 * callbacks read, so a test can set `isInFront` later and the loader sees it.
 */
function open(itemCode: string) {
  const page = { facts: {} as ProductPageData, isInFront: true, leave: vi.fn() };
  const visit = createProductPageLoader(
    { itemCode },
    {
      isInFront: () => page.isInFront,
      goBack: page.leave,
      // A later change replaces only the parts it names, and a part given as undefined is cleared.
      updatePage: (change) => void (page.facts = { ...page.facts, ...change }),
    },
  );
  visit.handleStoreChange();
  // React may clean up an effect and run it again at any time.
  visit.open()();
  // The first opening was closed at once, so this second one has to work as if nothing had
  // happened before.
  return Object.assign(page, visit, { close: visit.open() });
}
const parts = ['stock', 'promotions', 'multiBuy', 'reviews', 'related'] as const;
/**
 * If a part stays absent until the timeout, the failed comparison names it.
 */
const hasAll = (page: { facts: ProductPageData }) =>
  vi.waitFor(() => expect(parts.filter((part) => !page.facts[part])).toEqual([]));

beforeEach(() => {
  shop.failure = '';
  shop.requests.length = 0;
  goTo('EAST');
});

it('gives each page the data of its own product, however fast the shopper moves on', async () => {
  // Slows down one product, so that the second page opens while the first still waits for answers.
  shop.failure = 'delay=60&path=/products/102001';
  const lemons = open('BP_102001');
  const grapes = open('BP_102600');
  await hasAll(grapes);
  await vi.waitFor(() => expect(lemons.facts.stock?.stockLevel).toBe(38));
  expect(grapes.facts).toMatchObject({ stock: { stockLevel: 23 }, multiBuy: { zuduMultiBuyDatas: [] } });

  // Back on the first page, which now requests what it has missed.
  expect(lemons.facts.multiBuy).toBeUndefined();
  lemons.handleStoreChange();
  await hasAll(lemons);
  expect(lemons.facts.multiBuy?.zuduMultiBuyDatas).toHaveLength(2);
  expect(grapes.facts.multiBuy?.zuduMultiBuyDatas).toHaveLength(0);
});

it('requests the stock again when the destination of the cart changes, and ignores outdated answers', async () => {
  const page = open('102001');
  await hasAll(page);
  // Counts taken once the page is complete; the last line compares with them to show that product
  // and reviews were not requested again.
  const [products, reviews, stocks] = ['/products/102001?', 'paginatedReviews', 'stockLevelStatus'].map(requestCount);
  // Holds back the answer for WEST, so that the one for NORTH overtakes it.
  shop.failure = 'delay=400&path=stockLevelStatus';
  goTo('WEST');
  page.handleStoreChange();
  expect(page.facts.stock).toBeUndefined();
  await vi.waitFor(() => expect(requestCount('stockLevelStatus')).toBe((stocks ?? 0) + 1));
  shop.failure = '';
  goTo('NORTH');
  page.handleStoreChange();
  await vi.waitFor(() => expect(page.facts.stock).toBeDefined());
  const { stock } = page.facts;
  await shop.rest();
  // Even after the late answer, the stock must still be the very same object; one with equal
  // contents would fail too.
  expect(page.facts.stock).toBe(stock);
  expect([requestCount('/products/102001?'), requestCount('paginatedReviews')]).toEqual([products, reviews]);
});

it('loads the stock of the store that the cart is collected from', async () => {
  const page = open('101800');
  await hasAll(page);
  const levels: unknown[] = [];
  for (const storeId of ['LM101', 'LM205']) {
    const before = requestCount('productBrandCode');
    await collectFrom(storeId);
    page.handleStoreChange();
    await vi.waitFor(() => expect(page.facts.stock).toBeDefined());
    levels.push(page.facts.stock?.stockLevelStatus);
    // One request for each change of store, neither repeated nor skipped.
    expect(requestCount('productBrandCode')).toBe(before + 1);
  }
  expect(levels).toEqual(['outOfStock', 'inStock']);
});

it('recommends only products with express delivery in the express shop', async () => {
  const deliveryMode = { type: 'HOME_EXPRESS', code: 'HomeExpressDelivery-zuvar' };
  store.dispatch(CartActions.setCurrentCart({ cartUsage: 'EXPRESS', selectedDistrict: 'EAST', deliveryMode }));
  const page = open('701301');
  for (const part of ['related', 'sameBrand'] as const) {
    // Waiting for at least one product keeps the check below from passing on an empty list.
    await vi.waitFor(() => expect(page.facts[part]?.products?.length).toBeGreaterThan(0));
    const methods = page.facts[part]?.products?.map((product) => product.zuduSupportedDeliveryMethods);
    expect(methods?.filter((some) => !some?.includes('HomeDeliveryExpress'))).toEqual([]);
  }
});

it('requests the stock and the prices of sets again when the cart loads later than the saved destination', async () => {
  await collectFrom('LM101');
  const { currentCart } = store.getState().cart;
  const { deliveryMode, selectedDistrict, pickupStore } = currentCart;
  // Leaves a cart with only the saved destination and no `guid`, as before the full cart has
  // loaded.
  store.dispatch(CartActions.resetCartInfo());
  store.dispatch(CartActions.setCurrentCart({ deliveryMode, selectedDistrict, pickupStore }));
  const page = open('101800');
  await hasAll(page);
  expect(page.facts.stock?.stockLevelStatus).toBe('inStock');
  store.dispatch(CartActions.setCurrentCart(currentCart));
  page.handleStoreChange();
  // The stock changes although the destination is the same, since the cart itself is now known.
  await vi.waitFor(() => expect(page.facts.stock?.stockLevelStatus).toBe('outOfStock'));
  expect(requestCount(`/redemption?type=PRODUCT&productCode=101800&fields=FULL&guid=${currentCart.guid}`)).toBe(1);
});

it('logs one view of the page and of each list, however often the shopper returns', async () => {
  const screen = vi.spyOn(FAEventLogger, 'sendScreenViewEvent');
  const list = vi.spyOn(FAEventLogger, 'sendGeneralViewItemListEventLog');
  const page = open('BP_102001');
  await hasAll(page);
  open('BP_102600');
  page.handleStoreChange();
  // A second breadcrumb request proves that the return was handled; the view must still have been
  // logged once.
  await vi.waitFor(() => expect(requestCount('productpagebreadcrumb/BP_102001')).toBe(2));
  await vi.waitFor(() => expect(requestCount('::category')).toBe(2));
  const names = screen.mock.calls.map(([shown]) => typeof shown === 'object' && shown.screen_name);
  expect(names.filter((name) => name === 'product_BP_102001')).toHaveLength(1);
  await shop.rest();
  const lists = list.mock.calls.map(([{ item_list_id }]) => item_list_id);
  expect(lists).toContain('pdp_orchardine');
  // A set drops duplicates, so equal sizes mean that no list was logged twice.
  expect(lists).toHaveLength(new Set(lists).size);
});

it('recognises an unknown product, and offers a retry after a failure if its page is focused', async () => {
  const gone = open('999999');
  await vi.waitFor(() => expect(gone.facts.isUnknown).toBe(true));

  // The pauses between the attempts pass at once.
  vi.useFakeTimers();
  const waitForAttempts = () =>
    vi.waitFor(async () => {
      await vi.advanceTimersByTimeAsync(1000);
      expect(store.getState().goods.fetching).toBe(false);
    });
  const question = vi.spyOn(Popup, 'Confirm').mockReturnValue({ isOpen: () => false } as PopupHandle);
  // The path matches both 103200 and 103600.
  shop.failure = 'status=500&path=/products/10';
  const covered = open('BP_103200');
  covered.isInFront = false;
  await waitForAttempts();
  expect(question).not.toHaveBeenCalled();
  const shown = open('BP_103600');
  await waitForAttempts();
  expect(question).toHaveBeenCalledOnce();
  // A link may have opened another screen on top, which the popup must not close.
  shown.isInFront = false;
  // Takes the handlers out of the popup's options to press its buttons by hand: cancelling leaves
  // the page only while it is in front, and confirming loads again.
  const { onOk, onCancel } = question.mock.calls[0]?.[0] ?? {};
  onCancel?.(() => {});
  expect(shown.leave).not.toHaveBeenCalled();
  shown.isInFront = true;
  onCancel?.(() => {});
  expect(shown.leave).toHaveBeenCalledOnce();
  vi.useRealTimers();
  shop.failure = '';
  onOk?.(() => {});
  await hasAll(shown);
});

it('does not wait for the flash sale of a product that has none', async () => {
  vi.useFakeTimers();
  const start = Date.now();
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ QUEUE_IT: { FLASH_SALE: true } }));
  shop.failure = 'status=404&path=flashSale';
  const page = open('103000');
  // Under fake timers, waitFor moves the clock by its interval at each check, so a short one keeps
  // the measured time precise.
  await vi.waitFor(() => expect(page.facts.flashSale).toEqual({}), { interval: 10 });
  expect(Date.now() - start).toBeLessThan(2000);
  vi.useRealTimers();
});

it('stops waiting for the flash sale after a while', async () => {
  vi.useFakeTimers();
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ QUEUE_IT: { FLASH_SALE: true } }));
  // Unlike a 404, a failing server leaves open whether there is a sale. The facts stay undefined
  // after 1000 ms and become an empty object by 2500 ms.
  shop.failure = 'status=500&path=flashSale';
  const page = open('103000');
  await vi.advanceTimersByTimeAsync(1000);
  expect(page.facts.flashSale).toBeUndefined();
  await vi.advanceTimersByTimeAsync(1500);
  expect(page.facts.flashSale).toEqual({});
  vi.useRealTimers();
});

it('updates when its flash sale ends, and again with the next answer of the server, but not after the page has closed', async () => {
  vi.useFakeTimers();
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ QUEUE_IT: { FLASH_SALE: true } }));
  // A sale that began 10 seconds ago and ends in 10.
  const [startDate, endDate] = [-10, 10].map((seconds) => new Date(Date.now() + 1000 * seconds).toISOString());
  const getFlashSale = vi.spyOn(PromotionApi, 'getFlashSaleGoodsDetail').mockResolvedValue({ startDate, endDate });
  const [page, left] = [open('103000'), open('102001')];
  await vi.advanceTimersByTimeAsync(9000);
  const sales = () => [page, left].map(({ facts }) => facts.flashSale);
  const before = sales();
  expect(before.map(isSaleRunning)).toEqual([true, true]);
  left.close();
  await vi.advanceTimersByTimeAsync(2000);
  // At 11 seconds the sale is over. The open page has a new object, although the mock still
  // returns the old one, and the closed page keeps its own.
  expect(sales().map((sale, at) => sale === before[at])).toEqual([false, true]);
  getFlashSale.mockResolvedValue({});
  await vi.advanceTimersByTimeAsync(2000);
  expect(sales()).toEqual([{}, before[1]]);
  getFlashSale.mockRestore();
  vi.useRealTimers();
});

it.each([
  ['at once', true],
  ['when the shopper returns from another page', false],
])('reloads its prices and offers after a flash sale: %s', async (_, isInFront) => {
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ QUEUE_IT: { FLASH_SALE: true } }));
  vi.useFakeTimers();
  const [startDate, endDate] = [-10, 10].map((seconds) => new Date(Date.now() + 1000 * seconds).toISOString());
  const getFlashSale = vi.spyOn(PromotionApi, 'getFlashSaleGoodsDetail').mockResolvedValue({ startDate, endDate });
  const page = open('103000');
  const counts = () => ['/products/103000?', '/products/103000/promotions'].map(requestCount);
  await vi.waitFor(() => expect(counts()).toEqual([1, 1]));
  page.isInFront = isInFront;
  // Passes the end of the sale at 10 seconds. A covered page must not request prices and offers
  // until it is in front again.
  await vi.advanceTimersByTimeAsync(15_000);
  if (!isInFront) {
    expect(counts()).toEqual([1, 1]);
    page.isInFront = true;
    page.handleStoreChange();
  }
  await vi.waitFor(() => expect(counts()).toEqual([2, 2]));
  getFlashSale.mockRestore();
  vi.useRealTimers();
});

it('requests its price, offers and stock again on another day', async () => {
  const page = open('102001');
  await hasAll(page);
  const counts = () => ['/products/102001?', '/102001/promotions', '/102001/multiBuy', 'stockLevel'].map(requestCount);
  expect(counts()).toEqual([1, 1, 1, 1]);
  page.reload();
  await vi.waitFor(() => expect(counts()).toEqual([2, 2, 2, 2]));
});

it('requests what it lacks once the connection is back, and nothing if it lacks nothing', async () => {
  shop.failure = 'lost=1&path=multiBuy';
  const page = open('102301');
  const count = () => requestCount('/102301/multiBuy');
  // Yields undefined until the promotions are there, so the check passes only with them loaded and
  // one request made.
  await vi.waitFor(() => expect(page.facts.promotions && count()).toBe(1));
  await shop.rest();
  shop.failure = '';
  page.loadMissing();
  await hasAll(page);
  await shop.rest();
  page.loadMissing();
  await shop.rest();
  // One lost request and one repeat; the second `loadMissing` adds none.
  expect(count()).toBe(2);
});

it('stays open if its new prices cannot be loaded after a flash sale, and requests them again on return', async () => {
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ QUEUE_IT: { FLASH_SALE: true } }));
  vi.useFakeTimers();
  const goBack = vi.spyOn(NavigationService, 'goBack');
  const [startDate, endDate] = [-10, 10].map((seconds) => new Date(Date.now() + 1000 * seconds).toISOString());
  const getFlashSale = vi.spyOn(PromotionApi, 'getFlashSaleGoodsDetail').mockResolvedValue({ startDate, endDate });
  const page = open('103000');
  const count = () => requestCount('/products/103000?');
  await hasAll(page);
  shop.failure = 'status=500&path=/products/103000';
  await vi.waitFor(async () => {
    await vi.advanceTimersByTimeAsync(1000);
    // The first load and three failed attempts after the sale make 4 requests; returning to the
    // page makes the fifth.
    expect([count(), store.getState().goods.fetching]).toEqual([4, false]);
  });
  expect(goBack).not.toHaveBeenCalled();
  shop.failure = '';
  page.handleStoreChange();
  await vi.waitFor(() => expect(count()).toBe(5));
  getFlashSale.mockRestore();
  vi.useRealTimers();
});
