/*
 * Tests the loading of product details through the real store, with a sandbox in place of the
 * shop's server. Each test dispatches an action, waits until the loading flags or the list settle,
 * and then checks the slice, the toast or the navigation. The sandbox can hold back an answer or
 * fail a set number of times, which makes the order of answers and the retries predictable.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { setToastView } from '@/components/toast/Toast';
import { NavigationService } from '@/navigation/NavigationService';
import { store } from '@/store';
import { openSandbox } from '../../../tests/sandbox';
import GoodsActions from './slice';

const shop = openSandbox();
const toast = { show: vi.fn(), hide: vi.fn() };
setToastView(toast);

const [MILK, SOY] = ['BP_301200', '301000'];
const goods = () => store.getState().goods;
const { dispatch } = store;
const waitForLoad = () => vi.waitFor(() => expect([goods().fetching, goods().loadingApi]).toEqual([false, false]));

beforeEach(() => {
  // The store and the sandbox are shared by all tests, so details and failures left over from one
  // would leak into the next.
  shop.failure = '';
  dispatch(GoodsActions.clearItemCodeToDetailMap());
  dispatch(GoodsActions.resetGoodsDetailList());
});
afterEach(() => void vi.restoreAllMocks());

it('stores each product under the requested code, and shows the one that was opened last', async () => {
  // Milk is requested first but held back until soy has arrived, so the answers come in the
  // opposite order to the requests.
  const release = shop.hold('/301200');
  dispatch(GoodsActions.getGoodsDetail(MILK));
  dispatch(GoodsActions.getGoodsDetail(SOY));
  await vi.waitFor(() => expect(goods().goodsDetailList).toHaveLength(1));
  release();
  await vi.waitFor(() => expect(goods().goodsDetailList.map(({ code }) => code)).toEqual([`BP_${SOY}`, MILK]));
  // The key has no prefix, although the product was requested as BP_301200.
  expect(goods().itemCodeToDetailMap['301200']).toMatchObject({ code: MILK, itemCode: MILK });
  // Milk arrived last, yet soy stays on display because it was opened last.
  expect(goods().defaultDetail.code).toBe(`BP_${SOY}`);
});

it('loads several products with one search', async () => {
  dispatch(GoodsActions.getGoodsDetail(`${SOY},${MILK}`));
  await waitForLoad();
  expect(goods().goodsDetailList.map(({ code }) => code)).toEqual([`BP_${SOY}`, MILK]);
});

it('shows a message if a product is no longer available', async () => {
  const onFailure = vi.fn();
  dispatch(GoodsActions.getGoodsDetail('999999', undefined, onFailure));
  await waitForLoad();
  expect(toast.show).toHaveBeenLastCalledWith('This product is no longer available.', expect.anything());
  // A missing product is an answer, not a failure, so the callback stays unused and nothing is
  // stored.
  expect([onFailure.mock.calls, goods().itemCodeToDetailMap]).toEqual([[], {}]);
});

describe('when loads fail', () => {
  // Fake timers let the tests skip the pauses between attempts. The faked clock also keeps moving
  // with real time.
  beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true }));
  afterEach(() => void vi.useRealTimers());

  const screen = (key: string) =>
    vi.spyOn(NavigationService.navigationRef, 'getCurrentRoute').mockReturnValue({ key, name: 'Cart' });
  /** Opens a product that fails to load this many times, and waits until all attempts have ended. */
  async function open(failures: number, onFailure?: () => void, meanwhile = () => {}) {
    const goBack = vi.spyOn(NavigationService, 'goBack').mockClear().mockReturnValue();
    vi.spyOn(NavigationService.navigationRef, 'isReady').mockReturnValue(true);
    screen('product');
    // The random number makes the text differ on each call, even when two calls ask for the same
    // number of failures.
    shop.failure = `status=500&times=${failures}&for=${Math.random()}`;
    dispatch(GoodsActions.getGoodsDetail(MILK, undefined, onFailure));
    // Three attempts have two pauses of 2000 ms between them. `meanwhile` runs after the first,
    // while the saga is still trying.
    await vi.advanceTimersByTimeAsync(2000);
    meanwhile();
    await vi.advanceTimersByTimeAsync(2000);
    await waitForLoad();
    return goBack.mock.calls.length;
  }

  it('tries three times', async () => {
    const onFailure = vi.fn();
    expect(await open(2, onFailure)).toBe(0);
    expect([onFailure.mock.calls.length, goods().itemCodeToDetailMap['301200']?.code]).toEqual([0, MILK]);
    // Three failures use up all attempts. The callback then replaces going back, hence the 0.
    expect(await open(3, onFailure)).toBe(0);
    expect(onFailure).toHaveBeenCalledOnce();
  });

  it('goes back from the screen that sent the request, but from no other', async () => {
    expect(await open(3)).toBe(1);
    // The screen's key changes from 'product' to 'cart' during the attempts, so the saga must
    // leave the navigation alone.
    expect(await open(3, undefined, () => void screen('cart'))).toBe(0);
  });
});
