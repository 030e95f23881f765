/*
 * Runs the cart's actions on the real store against a sandbox server, and checks the callbacks,
 * the resulting state and the requests sent. A test usually opens a guest cart or signs in, sets
 * `shop.failure` to make responses slow or wrong, dispatches an action and waits for its callbacks
 * or for the store. The store, the device storage and the sandbox are shared, so they are reset
 * before each test. Several tests start two actions without waiting for the first, because the
 * result of overlapping actions is what they check.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import { DeviceStore } from '@/platform/storage';
import { UserApi } from '@/services/account/UserApi';
import { OathTokenRequestParams } from '@/services/authorization/tokenRequests';
import { CartApi } from '@/services/cart/CartApi';
import { setLocalErrorMessageList } from '@/services/http/errorMessages';
import { store } from '@/store';
import { openSandbox } from '../../../tests/sandbox';
import BaseActions from '../base/slice';
import { backToStandardMode } from '../express/backToStandardMode';
import type { LoadOptions } from './linesSlice';
import { restoreDeliveryPlace } from './loading/lastPlace';
import CartActions from './slice';

const [MILK, OATS] = ['301000', '301300'];
const shop = openSandbox();
setLocalErrorMessageList();
const { dispatch } = store;
/**
 * These are functions because the store replaces its objects on a change, so a saved result would
 * be out of date.
 */
const cart = () => store.getState().cart;
const quantities = () => cart().itemCodeToQuantityMap;
const usage = () => cart().currentCart.cartUsage;
/** The requests about carts, as "GET /7000001/mini". */
const sent = () =>
  shop.requests.flatMap(({ method, url }) => {
    // The part after "/carts" is kept: ".../carts/7000001/mini" gives "/7000001/mini". A URL that
    // ends in "/carts" gives an empty path, so the list of carts appears as "GET " with a trailing
    // space. Without "/carts" there is no second part, and the request is left out.
    const [, path] = new URL(url).pathname.split('/carts');
    return path === undefined ? [] : [`${method} ${path}`];
  });

type Told = Required<Pick<LoadOptions, 'onSuccess' | 'onFailure' | 'onFinally'>>;
/** Starts a request, and resolves with the callbacks that were called, in order. */
const outcomesOf = (start: (told: Told) => unknown) =>
  new Promise<string[]>((resolve) => {
    const outcomes: string[] = [];
    // The first callback to come starts the timer that resolves the promise, so a success followed
    // by the end gives `['success', 'end']`. If no callback comes, the promise stays pending and
    // the test times out.
    const record = (outcome: string) => () => {
      outcomes.push(outcome);
      // Any further callback would be called immediately.
      setTimeout(() => resolve(outcomes), 10);
    };
    start({ onSuccess: record('success'), onFailure: record('failure'), onFinally: record('end') });
  });
/**
 * The callbacks are spread last, so they replace any that `options` contains.
 */
const load = (options: LoadOptions = {}) =>
  outcomesOf((callbacks) => dispatch(CartActions.getLatestCart({ ...options, ...callbacks })));

async function openGuestCart() {
  dispatch(CartActions.recoverCart());
  // `recoverCart` is dispatched without a callback, so the GUID in the store is the sign that a
  // cart exists. The load needs that GUID.
  await vi.waitFor(() => expect(cart().guid).toBeTruthy());
  await load();
  return cart().guid ?? '';
}
const CHAN = 'chan.siu.man@larchmart.example';
/**
 * Validating this member's cart reports two stock problems, on which the tests of the cart page
 * rely.
 */
const LEE = 'lee.ka.ho@larchmart.example';
/** An order of Chan's that can still be added to. */
const OPEN = 'ZUVAR90012345';
async function signIn(uid = CHAN) {
  // Signing in does not dispatch a merge of the guest cart. The test about merging does that
  // itself.
  dispatch(BaseActions.setTokens(await UserApi.postGetOAuthToken(OathTokenRequestParams.password(uid, 'Larch2026'))));
  dispatch(BaseActions.setProfileInfo({ uid }));
}

beforeEach(async () => {
  // A failed load of an earlier test may still be retried, which would restore that test's guest cart.
  await DeviceStore.removeItem('AnonymousGUID');
  dispatch(BaseActions.setTokens());
  dispatch(BaseActions.setProfileInfo({}));
  dispatch(CartActions.resetCartInfo());
  dispatch(CartActions.setAnonymousGUID());
  shop.failure = '';
  // Empties the array in place, because the sandbox keeps adding to this same array.
  shop.requests.length = 0;
  // Spies stay in place until the next test begins, so without this a mocked storage or API would
  // affect later tests.
  vi.restoreAllMocks();
});

describe('a guest', () => {
  it('finds the cart again at the next start', async () => {
    const guid = await openGuestCart();
    // The code is sent with "BP_" here, but the store's quantities use the code without it.
    await CartApi.addToCart('anonymous', guid, { itemCode: `BP_${MILK}`, quantity: 2 });
    expect(await DeviceStore.getItem('AnonymousGUID')).toBe(JSON.stringify(guid));
    // Imitates a new start: the cart is gone from the store, and just its GUID is known.
    dispatch(CartActions.resetCartInfo());
    dispatch(CartActions.setAnonymousGUID(guid));
    // Array elements are evaluated in order, so the quantities are read after the load has ended.
    // Many tests below depend on this.
    expect([await load(), quantities()]).toEqual([['success', 'end'], { [MILK]: 2 }]);
  });

  it.each(['before', 'after'])(
    'sees the cart once the connection is back, if its loss was reported %s the failure',
    async (when) => {
      const guid = await openGuestCart();
      await CartApi.addToCart('anonymous', guid, { itemCode: MILK, quantity: 2 });
      dispatch(CartActions.resetCartInfo());
      dispatch(CartActions.setAnonymousGUID(guid));
      const loseConnection = () => dispatch(BaseActions.setConnection('none'));
      // The loss can be reported before the request fails or after it. Both orders have to lead to
      // a reload, though they reach the store in different states.
      if (when === 'before') loseConnection();
      shop.failure = 'lost=1';
      expect(await load()).toEqual(['failure', 'end']);
      if (when === 'after') loseConnection();
      shop.failure = '';
      dispatch(BaseActions.setConnection('wifi'));
      // The test does not load again, so the quantities have to arrive through the change of
      // connection.
      await vi.waitFor(() => expect(quantities()).toEqual({ [MILK]: 2 }));
    },
  );

  it('keeps the cart when the server cannot be reached', async () => {
    const guid = await openGuestCart();
    shop.failure = 'lost=1';
    // A failed connection says nothing about the cart, so neither the stored GUID nor the
    // displayed cart may be dropped.
    expect([await load(), cart().guid, cart().currentCart.guid]).toEqual([['failure', 'end'], guid, guid]);
    // The start-up runs again after maintenance.
    await restoreDeliveryPlace();
    expect(cart().currentCart.guid).toBe(guid);
  });

  it('gets a new cart if the server no longer has the old one', async () => {
    dispatch(CartActions.setAnonymousGUID('lost'));
    // The mock shows no popup but records its options, so that the test can press the button
    // itself.
    const alert = vi.spyOn(Popup, 'Alert').mockReturnValue({ show: vi.fn(), hidden: vi.fn() });
    expect(await load()).toEqual(['failure', 'end']);
    const [popup] = alert.mock.calls[0] ?? [];
    expect(popup?.cancelText).toBe('OK');
    popup?.onOk?.(() => undefined);
    await vi.waitFor(() => expect(cart().currentCart.guid).toBeTruthy());
    // The GUID is stored in two places, which have to name the same new cart.
    expect(cart().guid).toBe(cart().currentCart.guid);
  });

  it.each([0, 2])(
    'is notified that a cart of %i items has expired since the last visit, if that is a loss',
    async (quantity) => {
      const guid = await openGuestCart();
      if (quantity) await CartApi.addToCart('anonymous', guid, { itemCode: MILK, quantity });
      // Loads once more so that the store knows the quantity before the visit ends. The reset and
      // `restoreDeliveryPlace` then imitate the next start.
      await load();
      dispatch(CartActions.resetCartInfo());
      await restoreDeliveryPlace();
      dispatch(CartActions.setAnonymousGUID('lost'));
      const alert = vi.spyOn(Popup, 'Alert').mockReturnValue({ show: vi.fn(), hidden: vi.fn() });
      await load();
      const outcome = () => [alert.mock.calls.length, Boolean(cart().currentCart.guid)];
      // With 2 items, there is one alert and no new cart yet: `[1, false]`. With 0 items nothing
      // is lost, so the cart is replaced without an alert: `[0, true]`.
      await vi.waitFor(() => expect(outcome()).toEqual(quantity ? [1, false] : [0, true]));
    },
  );

  it('causes no endless loop of requests while the server cannot replace an expired, empty cart', async () => {
    dispatch(CartActions.setAnonymousGUID('lost'));
    // A known total of 0 leads to the replacement without an alert, which then fails because of
    // the mock below. This is the case in which a retry could trigger itself.
    dispatch(CartActions.setCurrentCart({ guid: 'lost', totalUnitCount: 0 }));
    const getGuid = vi.spyOn(CartApi, 'getAnonymousGUID').mockRejectedValue({ message: '' });
    await load();
    await new Promise((resolve) => setTimeout(resolve, 1000));
    // A retry is due after two seconds, and a busy machine may take that long.
    expect(getGuid.mock.calls.length).toBeLessThan(5);
  });

  it('has their items merged into the member’s cart', async () => {
    const oldCartGuid = await openGuestCart();
    await CartApi.addToCart('anonymous', oldCartGuid, { itemCode: MILK, quantity: 2 });
    await signIn(LEE);
    // Removes the guest's quantities from the store, so that those read below come from the
    // member's cart.
    dispatch(CartActions.resetCartInfo());
    await load();
    // The member's cart may already contain this product, so the test checks the increase of 2 and
    // not a fixed total.
    const previousQuantity = quantities()[MILK] ?? 0;
    expect(await outcomesOf((callbacks) => dispatch(CartActions.mergeCart({ oldCartGuid, ...callbacks })))).toEqual([
      'success',
      'end',
    ]);
    expect(quantities()[MILK]).toBe(previousQuantity + 2);
    // The same guest cart cannot be merged twice, so a repeated request does not add its items
    // again.
    expect(await outcomesOf((callbacks) => dispatch(CartActions.mergeCart({ oldCartGuid, ...callbacks })))).toEqual([
      'failure',
      'end',
    ]);
  });
});

// The last column is the path for `shop.failure`. With its trailing slash, the guest's path names
// what lies below "/carts" and not the list itself.
it.each([
  ['guest', 'STANDARD', '/carts/'],
  ['member', 'STANDARD', '/carts'],
  ['member in the express shop', 'EXPRESS', '/carts'],
] as const)(
  'a %s sends no endless loop of requests if the server rejects every cart as unknown',
  async (who, ...how) => {
    const [cartUsage, path] = how;
    if (who !== 'guest') await signIn();
    dispatch(CartActions.setCurrentCart({ guid: 'lost', totalUnitCount: 0, cartUsage }));
    // On a phone, reading from the storage takes longer than handling the response.
    vi.spyOn(DeviceStore, 'getItem').mockImplementation(
      () => new Promise((resolve) => setTimeout(() => resolve(null), 10)),
    );
    // Settings are joined like a query string. Together with the slow storage, the short delay
    // gives a loop time to overlap with itself, yet lets it go round dozens of times in the 1500
    // ms below.
    shop.failure = `delay=10&code=E111033&path=${path}`;
    shop.requests.length = 0;
    dispatch(CartActions.recoverCart());
    await new Promise((resolve) => setTimeout(resolve, 1500));
    // A retry is due after two seconds.
    expect(sent().length).toBeLessThan(4);
  },
);

describe('a request', () => {
  // Adapts the different signatures to the same callbacks. The first two take them in one object,
  // the others as separate arguments, and without `onFinally`.
  const requests: Record<string, (told: Told) => unknown> = {
    getLatestCart: (callbacks) => dispatch(CartActions.getLatestCart(callbacks)),
    getCurrentCart: (callbacks) => dispatch(CartActions.getCurrentCart(callbacks)),
    validateCart: ({ onSuccess, onFailure }) =>
      dispatch(
        CartActions.validateCart(
          undefined,
          () => onSuccess(undefined),
          () => onFailure(''),
        ),
      ),
    getExpressCart: ({ onSuccess, onFailure }) =>
      dispatch(CartActions.getExpressCart({}, () => onSuccess(undefined), onFailure)),
    getAdditionalCart: ({ onSuccess, onFailure }) =>
      dispatch(CartActions.getAdditionalCart({ isInit: true, orderCode: OPEN }, () => onSuccess(undefined), onFailure)),
  };

  it.each(Object.entries(requests))('%s calls either onSuccess or onFailure, once', async (_, start) => {
    await signIn();
    await load();
    const outcomes: string[][] = [];
    // One success, then four kinds of failure: an error status, a lost connection, an error code
    // in a response with status 200, and a cart that the server does not know. They run one after
    // another because they share `shop.failure`.
    for (const how of ['', 'status=500', 'lost=1', 'status=200&code=E1', 'code=E111033']) {
      shop.failure = how;
      outcomes.push(await outcomesOf(start));
    }
    shop.failure = '';
    // The last failure reloads the cart.
    await shop.rest();
    // The end is filtered out because not every request reports it. A list of exactly one outcome
    // shows that neither callback was called twice and that they were not both called.
    expect(outcomes.map((one) => one.filter((outcome) => outcome !== 'end'))).toEqual([
      ['success'],
      ['failure'],
      ['failure'],
      ['failure'],
      ['failure'],
    ]);
    // A flag left on after a failure would keep the page in its loading state.
    expect([cart().loadingApi, cart().loadingFooter, cart().cartIdLoading]).toEqual([false, false, false]);
  });
});

describe('overlapping loads', () => {
  // "GET " with the trailing space is the request for the member's list of carts.
  const countOf = (request: string) => sent().filter((one) => one === request).length;

  it('share one further load', async () => {
    await signIn();
    await load();
    shop.requests.length = 0;
    expect(await Promise.all([load(), load(), load({ isShow3DotLoading: true })])).toEqual(
      Array(3).fill(['success', 'end']),
    );
    // The first load sends its request, and the other two share a second one: 2 requests for 3
    // loads, though each caller gets its own callbacks.
    expect(countOf('GET ')).toBe(2);
  });

  it('wait until all adds have been answered, and then include them', async () => {
    const guid = await openGuestCart();
    shop.requests.length = 0;
    // Not awaited, so the adds are still under way when the loads start. They bypass the store's
    // actions, and the loads have to wait for them all the same.
    const adds = [1, 2, 3].map(() => CartApi.addToCart('anonymous', guid, { itemCode: MILK, quantity: 1 }));
    const outcomes = await Promise.all([
      load(),
      outcomesOf(({ onFinally }) => dispatch(CartActions.getCartMini({}, onFinally))),
    ]);
    expect(outcomes).toEqual([['success', 'end'], ['end']]);
    expect(sent().slice(0, 3)).toEqual(Array(3).fill(`POST /${guid}/entries`));
    // Three adds of 1 make 3. A load that had overtaken one of them would show fewer.
    expect([(await Promise.all(adds)).length, quantities()[MILK]]).toEqual([3, 3]);
  });

  // Each case has a turn that the shopper takes during a load, then the outcome of that load and
  // the kind of cart that has to be current afterwards. After a logout there is none.
  it.each([
    [
      'an express cart',
      () => outcomesOf(({ onSuccess }) => dispatch(CartActions.getExpressCart({}, () => onSuccess(undefined)))),
      ['success', 'EXPRESS'],
    ],
    ['a logout', async () => void dispatch(BaseActions.memberLeft()), ['failure', undefined]],
  ])('never override %s', async (_, turn, [outcome, kind]) => {
    await signIn();
    await load();
    shop.failure = 'delay=400';
    const late = load();
    // The first load has already sent one such request, so a second one shows that the late load
    // is on its way. Taking the turn earlier would test a load that has not begun.
    await vi.waitFor(() => expect(countOf('GET ')).toBeGreaterThan(1));
    shop.failure = '';
    await turn();
    expect([await late, usage()]).toEqual([[outcome, 'end'], kind]);
  });

  it('fail without a request if the shopper has logged in while they were waiting', async () => {
    await openGuestCart();
    // Holds the load back until batching ends, which leaves time to log in while it waits. It was
    // started for the guest, so it must not go on as the member.
    dispatch(CartActions.setBatchingProduct(true));
    const loading = load();
    await signIn();
    shop.requests.length = 0;
    dispatch(CartActions.setBatchingProduct(false));
    expect([await loading, sent()]).toEqual([['failure', 'end'], []]);
  });

  it('show the newest answer, in whatever order they arrive', async () => {
    const guid = await openGuestCart();
    // Taken before the spy replaces it, so that the mock can still call the real function.
    const { getAnonymousCart } = CartApi;
    const arrivals: (() => void)[] = [];
    vi.spyOn(CartApi, 'getAnonymousCart').mockImplementation(async (...request) => {
      // The answer is fetched at once and just its arrival is held back, so it describes the cart
      // as it was before the add below.
      const answer = await getAnonymousCart(...request);
      await new Promise<void>((arrive) => arrivals.push(arrive));
      return answer;
    });
    const old = load();
    await vi.waitFor(() => expect(arrivals).toHaveLength(1));
    const next = load();
    await CartApi.addToCart('anonymous', guid, { itemCode: MILK, quantity: 1 });
    await outcomesOf(({ onFinally }) => dispatch(CartActions.getCartMini({}, onFinally)));
    const newer = cart().currentCart;
    // The oldest answer arrives after a newer one. Its load still succeeds, but the quantity stays
    // 1 and `currentCart` stays the same object.
    arrivals[0]?.();
    expect([await old, quantities()[MILK]]).toEqual([['success', 'end'], 1]);
    expect(cart().currentCart).toBe(newer);
    await vi.waitFor(() => expect(arrivals).toHaveLength(2));
    arrivals[1]?.();
    expect([await next, cart().currentCart.subTotal?.value]).toEqual([['success', 'end'], expect.any(Number)]);
    // This load was requested after the old one, so its answer does replace the cart.
    expect(cart().currentCart).not.toBe(newer);
  });
});

describe('a member’s carts', () => {
  it('keep the choice of gifts when only the lines are refreshed', async () => {
    await signIn('tse.mei.ling@larchmart.example');
    await load();
    const { gwpPrintMessages: gifts } = cart().currentCart;
    await outcomesOf(({ onFinally }) => dispatch(CartActions.getCartMini({}, onFinally)));
    // Without this check, the comparison below would also pass if there were no gifts before or
    // after.
    expect(gifts?.length).toBeGreaterThan(0);
    expect(cart().currentCart.gwpPrintMessages).toEqual(gifts);
  });

  // Resolves with the cart's ID, which is the second argument of `onSuccess`, and rejects if the
  // express cart cannot be opened.
  const express = (usageOfCall?: string) =>
    new Promise((resolve, reject) =>
      dispatch(CartActions.getExpressCart({ usage: usageOfCall }, (_, cartId) => resolve(cartId), reject)),
    );

  it('are created when first needed, the express cart with its own delivery method', async () => {
    await signIn();
    expect(await express()).toBe(cart().currentCart.code);
    expect(cart().currentCart).toMatchObject({
      cartUsage: 'EXPRESS',
      deliveryMode: { code: 'HomeExpressDelivery-zuvar' },
    });
    const { code } = cart().currentCart;
    await load({ cartUsages: 'STANDARD' });
    // Coming back from the usual cart has to find the same express cart, not create another.
    expect([usage(), await express()]).toEqual(['STANDARD', code]);
  });

  it('keep the express cart current when the app starts in the express shop', async () => {
    await signIn();
    const code = await express();
    await load({ isGetInitBuConfig: true });
    expect([usage(), cart().currentCart.code]).toEqual(['EXPRESS', code]);
  });

  it('are created once, even if two pages open them at the same time', async () => {
    await signIn('yip.tsz.kin@larchmart.example');
    const [first, second] = await Promise.all([express(), express()]);
    expect([first, await express()]).toEqual([second, second]);
    // The delivery method is set when an express cart is created, so a single request shows that a
    // single cart was made. No other test signs in as this member.
    expect(sent().filter((request) => request.endsWith('/deliverymode'))).toHaveLength(1);
  });

  it.each(['STANDARD', 'EXPRESS'])(
    'match the last choice of a shopper who switches shops while the express cart is being prepared: %s',
    async (end) => {
      await signIn();
      let prepare = () => {};
      // Fetched before the spy is set, so that the held promise can later deliver real delivery
      // methods.
      const modes = await CartApi.getDeliveryMode();
      const prepared = new Promise<typeof modes>((resolve) => (prepare = () => resolve(modes)));
      // Only the next call waits for `prepare`. Later calls reach the sandbox, so the second visit
      // can overtake the first.
      vi.spyOn(CartApi, 'getDeliveryMode').mockReturnValueOnce(prepared);
      const visits = [express()];
      await vi.waitFor(() => expect(usage()).toBe('EXPRESS'));
      await backToStandardMode();
      visits.push(express());
      // The shopper enters, leaves and enters again, and in one case leaves once more. The first
      // visit finishes its preparation after that and must not undo the last choice.
      if (end === 'STANDARD') await backToStandardMode();
      prepare();
      // A visit that has been overtaken may reject, which is not a failure of the test.
      await Promise.allSettled(visits);
      expect(usage()).toBe(end);
    },
  );

  it('let the shopper enter the express shop while the usual cart is still loading', async () => {
    await signIn();
    const usual = load();
    const entered = outcomesOf(({ onSuccess, onFailure }) =>
      dispatch(CartActions.getExpressCart({}, () => onSuccess(undefined), onFailure)),
    );
    expect([await entered, usage()]).toEqual([['success'], 'EXPRESS']);
    // Waits for the usual load too, so that it does not run on into the next test.
    await usual;
  });

  it('keep the one that adds to a placed order current if it was opened after the express shop', async () => {
    await signIn();
    const entered = express();
    // Replaces the current cart while the express cart is still being opened, so the late answer
    // must not take over.
    dispatch(CartActions.setCurrentCart({ code: '1', cartUsage: 'ADDITIONAL_ORDER' }));
    await Promise.allSettled([entered]);
    expect(usage()).toBe('ADDITIONAL_ORDER');
  });

  it('keep the express cart current when the start finds the usual one', async () => {
    await signIn();
    const code = await express();
    await load({ isGetInitBuConfig: true });
    expect(cart().currentCart.code).toBe(code);
  });

  it('keep the one that adds to a placed order current when a link logs the member in again', async () => {
    await signIn();
    dispatch(CartActions.setCurrentCart({ code: '1', cartUsage: 'ADDITIONAL_ORDER' }));
    await load({ isGetInitBuConfig: true });
    expect(usage()).toBe('ADDITIONAL_ORDER');
  });

  it('are replaced by one of the same shop if the server no longer knows them', async () => {
    await signIn();
    const code = await express();
    // The server does not know this code, but it does know the member's express cart. Recovery has
    // to return to that one and not to the usual cart.
    dispatch(CartActions.setCurrentCart({ code: 'ordered elsewhere', cartUsage: 'EXPRESS' }));
    dispatch(CartActions.getCartMini());
    await vi.waitFor(() => expect([cart().currentCart.code, usage()]).toEqual([code, 'EXPRESS']));
  });

  it('are loaded again if the answer lacks the cart code, which every order needs', async () => {
    await signIn();
    const answer = { carts: [{ guid: 'g1', cartUsage: 'STANDARD' }] };
    vi.spyOn(CartApi, 'getLatestCart').mockResolvedValueOnce(answer);
    // Slows down the second load, so that the store is checked below before a complete cart can
    // arrive.
    shop.failure = 'delay=200';
    expect([await load(), cart().currentCart.guid]).toEqual([['failure', 'end'], undefined]);
    // The retry is due after two seconds, which is longer than `waitFor` waits by default.
    await vi.waitFor(() => expect(cart().currentCart.code).toBeTruthy(), 5000);
  });

  it('include one for adding to a placed order, as long as that order accepts more', async () => {
    await signIn();
    const add = (orderCode: string) =>
      outcomesOf(({ onSuccess, onFailure }) =>
        dispatch(CartActions.getAdditionalCart({ isInit: true, orderCode }, () => onSuccess(undefined), onFailure)),
      );
    await add(OPEN);
    const { code } = cart().currentCart;
    // Adding to the same order again has to reuse its cart, so the code stays the same.
    expect([await add(OPEN), usage(), cart().currentCart.code]).toEqual([['success'], 'ADDITIONAL_ORDER', code]);
    expect(sent().at(-1)).toBe(`PUT /${code}/order/${OPEN}`);
    shop.failure = 'broken=nothing&path=/order/';
    expect([await add(OPEN), usage(), cart().currentCart.code]).toEqual([['success'], 'ADDITIONAL_ORDER', code]);
    expect(await add('ZUVAR90011802')).toEqual(['failure']);
  });
});

describe('a refresh of the cart page', () => {
  const spyOnAlert = () => vi.spyOn(Popup, 'Alert').mockReturnValue(undefined);
  // `comeFrom` matters: it decides whether a problem found by the validation is shown to the
  // shopper or returned to the caller as a failure.
  const refresh = (comeFrom: string) =>
    outcomesOf((callbacks) => dispatch(CartActions.getCurrentCart({ comeFrom, ...callbacks })));

  it('keeps the express cart current after a change to it', async () => {
    await signIn();
    await outcomesOf(({ onSuccess }) => dispatch(CartActions.getExpressCart({}, () => onSuccess(undefined))));
    expect([await refresh('saveCart'), usage()]).toEqual([['success', 'end'], 'EXPRESS']);
  });

  it('shows no alert for stock problems, but stores them for the lines', async () => {
    await signIn(LEE);
    const shown = spyOnAlert();
    expect(await refresh('cartPage')).toEqual(['success', 'end']);
    expect(cart().validateCartResponse?.map(({ msgCode }) => msgCode)).toEqual(['E110001', 'E110023']);
    expect(quantities()[OATS]).toBe(1);
    expect(shown).not.toHaveBeenCalled();
  });

  it('does not store problems of the usual cart for the express cart that the shopper has opened since', async () => {
    await signIn(LEE);
    spyOnAlert();
    await refresh('cartPage');
    // Delays just the validation, so that the express cart is opened before its answer arrives.
    shop.failure = 'delay=300&path=/validate';
    const late = outcomesOf(({ onSuccess, onFailure }) =>
      dispatch(
        CartActions.validateCart(
          {},
          () => onSuccess(undefined),
          () => onFailure(''),
        ),
      ),
    );
    await outcomesOf(({ onSuccess }) => dispatch(CartActions.getExpressCart({}, () => onSuccess(undefined))));
    expect([usage(), cart().validateCartResponse]).toEqual(['EXPRESS', undefined]);
    // Opening the express cart has cleared the problems. The late validation ends as a failure and
    // leaves them cleared, since its answer belongs to another cart.
    expect([await late, cart().validateCartResponse]).toEqual([['failure'], undefined]);
  });

  it('reports any other problem: to the shopper, or to the express page', async () => {
    await signIn();
    const shown = spyOnAlert();
    shop.failure = 'code=E115000&path=/validate';
    expect(await refresh('cartPage')).toEqual(['success', 'end']);
    expect(shown).toHaveBeenCalledWith(expect.objectContaining({ error_code: 'E115000' }));
    expect(await refresh('expressCartPage')).toEqual(['failure', 'end']);
    // Still the one alert from the cart page: the express page receives the failure and no second
    // alert appears.
    expect(shown).toHaveBeenCalledOnce();
  });
});
