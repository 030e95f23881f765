/*
 * Drives wishlists, past purchases and stock alarms through a signed-in session against a sandbox
 * shop. Most tests dispatch an action, wait for its callback or for the store to change, and then
 * compare the store with what the shop holds. Setting `shop.failure` changes how the shop answers,
 * and `shop.requests` shows what was sent. Each test starts with a new session, whose cart holds
 * two units of `MILK` and one of `OATS`.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { batchAddProductRequest, queueAdd } from '../cart/adding/addQueue';
import { endpoints } from './listsApi';
import WishListActions from './slice';

const [MILK, LEMONS, OATS] = ['301000', '102001', '902600'];
const shop = openSandbox();
/**
 * Replaced before each test, so the helpers below read it at the time of the call instead of
 * keeping a store.
 */
let session: Awaited<ReturnType<typeof goShopping>>;
const dispatch = (action: { type: string }) => session.dispatch(action);
const lists = () => session.store.getState().wishList;
const names = () => lists().wishList.map(({ name }) => name);
/**
 * The store holds codes such as `BP_301000`. Without the prefix they can be compared with the
 * constants above.
 */
const products = () => lists().wishlistMap.map(({ code }) => code?.replace('BP_', ''));

beforeEach(async () => {
  vi.restoreAllMocks();
  session = await goShopping(shop, { isMember: true, lines: { [MILK]: 2, [OATS]: 1 } });
});

it('creates, fills, renames and deletes lists', async () => {
  // The name comes back unchanged only if its ampersand and its non-ASCII character survive the
  // request.
  dispatch(WishListActions.createWishlist('Soup & 麵'));
  await vi.waitFor(() => expect(names()).toEqual(['My list', 'Picnic', 'Soup & 麵']));
  // A new list is added at the end, so the last entry carries the code that the shop has given it.
  const { code = '' } = lists().wishList.at(-1) ?? {};
  dispatch(WishListActions.addItemToWishlist({ wishlistCode: code, productCode: OATS }));
  // Asks the shop itself, again and again until the product has arrived, because the dispatch
  // returns before its request is answered.
  await vi.waitFor(async () =>
    expect(
      (await WishlistApi.getSelectedWishListItems({ wishlistCode: code, page: 0, pageSize: 9 })).data,
    ).toMatchObject({ entries: [{}], pagination: { totalCount: 1 } }),
  );
  // This call goes past the store, so the new name shows up there only after the reload that
  // follows.
  await WishlistApi.renameWishlist('Ramen', code);
  dispatch(WishListActions.getWishList());
  await vi.waitFor(() => expect(names()).toEqual(['My list', 'Picnic', 'Ramen']));
  dispatch(WishListActions.deleteWishlist(code));
  await vi.waitFor(() => expect(names()).toEqual(['My list', 'Picnic']));
  // The default list cannot be deleted.
  dispatch(WishListActions.deleteWishlist('WL1001'));
  await vi.waitFor(() => expect(shop.requests.at(-1)?.url).toContain('/wishlists'));
  // The refused deletion leaves both lists in place and no loading overlay open.
  expect([names(), session.overlay.isOpen]).toEqual([['My list', 'Picnic'], false]);
  // A deleted list's code must not be reused, or a link to it would show the new list.
  dispatch(WishListActions.createWishlist('Presents'));
  await vi.waitFor(() => expect(names()).toHaveLength(3));
  expect(lists().wishList.at(-1)?.code).not.toBe(code);
});

it('keeps the lists if the answer to a reload is empty', async () => {
  dispatch(WishListActions.getWishList());
  await vi.waitFor(() => expect(names()).toEqual(['My list', 'Picnic']));
  shop.failure = 'broken=nothing';
  // Both callbacks resolve the promise, so the check below is reached whether the reload counts as
  // a success or as a failure.
  await new Promise<void>((resolve) =>
    dispatch(WishListActions.getWishList(undefined, undefined, undefined, () => resolve(), resolve)),
  );
  expect(names()).toEqual(['My list', 'Picnic']);
});

it('appends further pages of a list, and starts again with the first', async () => {
  // With a page size of 1, page 0 of this list holds `MILK` and page 1 holds `LEMONS`.
  const load = (page: number, isDelete = false) =>
    new Promise((resolve) =>
      dispatch(WishListActions.getSelectedWishListItems('WL1001', page, 1, isDelete, false, resolve)),
    );
  await load(0);
  expect(products()).toEqual([MILK]);
  // Page 1 is added to what is there, and the flag of the request ends up in the state.
  await load(1, true);
  expect([products(), lists().isDelete]).toEqual([[MILK, LEMONS], true]);
  // Page 0 replaces both products instead of adding a second `MILK`, and resets the flag.
  await load(0);
  expect([products(), lists().isDelete]).toEqual([[MILK], false]);
});

it.each([
  [
    'lists',
    'WL1001',
    'WL1002',
    (code: string, end: () => void) => WishListActions.getSelectedWishListItems(code, 0, 9, false, false, end),
    () => lists().wishListItems.entries?.map(({ product }) => product?.code),
  ],
  [
    'sort orders of past purchases',
    'price-desc',
    'price-asc',
    (sort: string, end: () => void) => WishListActions.getBuyItAgainList({ sort }, true, end),
    () => lists().buyItAgainList.map(({ code }) => code),
  ],
])('shows the later of two %s requested in quick succession', async (_, first, second, ask, shown) => {
  const load = (what: string) => new Promise<void>((resolve) => dispatch(ask(what, resolve)));
  // Each answer is first loaded alone. They must differ, or the final check would pass whichever
  // request had won.
  await load(first);
  const other = shown();
  await load(second);
  const wanted = shown();
  expect(wanted).not.toEqual(other);
  shop.failure = 'delay=100';
  const late = load(first);
  // The slow request has to be recorded before `failure` is changed, otherwise it might be
  // answered without the delay.
  await vi.waitFor(() => expect(shop.requests.at(-1)?.url).toContain(first));
  shop.failure = '';
  await load(second);
  // Waits for the outdated answer too, since only then could it have overwritten the later one. A
  // superseded request must therefore still call its callback, or the test would hang here.
  await late;
  expect(shown()).toEqual(wanted);
});

it('keeps the later of two searches in lists, and reports a failed one', async () => {
  const found: unknown[] = [];
  const search = (wishlistId: string, query = '') =>
    dispatch(
      WishListActions.getWishlistDetailsWithQuery({
        wishlistId,
        page: 0,
        pageSize: 9,
        query,
        fields: 'FULL',
        sort: 'recentAdded',
        onSuccess: ({ data }) => found.push(data?.result?.products?.map(({ code }) => code)),
        onFailure: () => found.push('failure'),
      }),
    );
  search('WL1002');
  search('WL1001');
  // The first search calls neither callback. If it reported late, its entry would upset the
  // comparison of `slice(1)` below.
  await vi.waitFor(() => expect(found).toEqual([[`BP_${MILK}`, `BP_${LEMONS}`]]));
  search('nobody');
  await vi.waitFor(() => expect(found.slice(1)).toEqual(['failure']));
  expect(session.overlay.isOpen).toBe(false);
});

it('removes products from the cart only after they have been moved to a list', async () => {
  const outcomes: string[] = [];
  const move = (wishlistCode: string) =>
    dispatch(
      WishListActions.addProductsToWishlist({
        wishlistCode,
        productCodeList: { productCodes: [MILK], isRemoveEntries: true },
        onSuccess: () => outcomes.push('moved'),
        onFailure: (code) => outcomes.push(code),
      }),
    );
  // The shop refuses this list, and the cart must still hold everything, although
  // `isRemoveEntries` is set.
  move('nobody');
  await vi.waitFor(() => expect(outcomes).toEqual(['E150101']));
  expect(await session.held()).toEqual({ [MILK]: 2, [OATS]: 1 });
  // A pending add from a stepper must not bring the product back.
  queueAdd({ request: { itemCode: MILK, quantity: 5 }, context: {}, confirm() {} });
  move('WL1002');
  await vi.waitFor(() => expect(outcomes.slice(1)).toEqual(['moved']));
  // Sends whatever is still queued. Had the move left the pending five units in the queue, `MILK`
  // would be back in the cart now.
  await session.run(batchAddProductRequest);
  expect(await session.held()).toEqual({ [OATS]: 1 });
  // The store agrees with the shop: one unit of `OATS` is left.
  expect(session.cart().currentCart.totalUnitCount).toBe(1);
});

it('normalises the query for past purchases, and appends further pages', async () => {
  const load = (param: object, refresh: boolean) =>
    new Promise((resolve) => dispatch(WishListActions.getBuyItAgainList(param, refresh, resolve)));
  // In the query, `%2B` becomes a plus sign, `+` becomes a space and the trailing colon is
  // dropped. The sort order given here is not sent at all.
  await load({ query: ':category:A%2B+Foods:', sort: 'recentPurchased:' }, true);
  const sent = Object.fromEntries(new URL(shop.requests.at(-1)?.url ?? '').searchParams);
  expect(sent).toMatchObject({ pageSize: '100', query: ':category:A+ Foods' });
  expect(sent).not.toHaveProperty('sort');
  const { length } = lists().buyItAgainList;
  // `refresh` is false, so the two products are added even though the page number is 0.
  await load({ currentPage: 0, pageSize: 2 }, false);
  expect([length > 0, lists().buyItAgainList.length, lists().fetching]).toEqual([true, length + 2, false]);
  // With `isFilter` the list does not grow, although the rest of the request is the same.
  await load({ currentPage: 0, pageSize: 2, isFilter: true }, false);
  expect(lists().buyItAgainList).toHaveLength(length + 2);
});

it('creates and deletes stock alarms, and loads the latest purchases', async () => {
  // Resolves with the item codes of the alarms that the shop holds now, or with an empty array if
  // the answer has no results.
  const wait = () =>
    new Promise<(string | undefined)[]>((resolve) =>
      dispatch(
        WishListActions.getNotifyMe({
          page: 0,
          onSuccess: ({ results = [] }) => resolve(results.map(({ itemCode }) => itemCode)),
        }),
      ),
    );
  for (const code of [MILK, OATS]) dispatch(WishListActions.createProductInterest(code));
  await vi.waitFor(async () => expect(await wait()).toHaveLength(2));
  // The alarm is deleted by the bare product code, while its entry has a prefixed `itemCode` and
  // keeps the bare one in `baseProduct`.
  const known = [MILK, OATS].map((code) => ({ itemCode: `BP_${code}`, product: { baseProduct: code } }));
  dispatch(WishListActions.getWishlistGoodListSuccess(known, 1));
  dispatch(WishListActions.selectOne({ itemCode: `BP_${OATS}`, selected: true }));
  dispatch(WishListActions.deleteProductInterest(MILK));
  // The other entry keeps its `selected` mark when `MILK` goes.
  await vi.waitFor(() => expect(lists().wishlistGoodList).toEqual([{ ...known[1], selected: true }]));
  expect(await wait()).toEqual([`BP_${OATS}`]);

  dispatch(WishListActions.getBuyItAgain());
  await vi.waitFor(() => expect(lists().buyItAgain.length).toBeGreaterThan(0));
  const [first] = lists().buyItAgain;
  expect(first?.itemCode).toBe(first?.code);
  expect(lists()).toMatchObject({ pageInfo: { page: 0, pageSize: 20 }, fetching: false });

  // Without an answer everything stays as it was, and the loading overlay closes.
  shop.failure = 'status=500&path=/productinterests';
  dispatch(WishListActions.deleteProductInterest(OATS));
  // The first `DELETE` was the one for `MILK`. Waiting for the second keeps the overlay check from
  // passing before the request has been sent.
  await vi.waitFor(() => expect(shop.requests.filter(({ method }) => method === 'DELETE')).toHaveLength(2));
  await vi.waitFor(() => expect(session.overlay.isOpen).toBe(false));
  expect(lists().wishlistGoodList).toHaveLength(1);
});

it('moves a product from one list to another', async () => {
  const on = async (wishlistCode: string) => {
    const { data } = await WishlistApi.getSelectedWishListItems({ wishlistCode, page: 0, pageSize: 9 });
    return data?.entries?.map(({ product }) => product?.code);
  };
  // Works on the shop alone, so the result is read from there and not from the store.
  await WishlistApi.moveToWishlist('WL1001', 'WL1002', `BP_${MILK}`, true);
  expect(await on('WL1001')).toEqual([`BP_${LEMONS}`]);
  expect(await on('WL1002')).toContain(`BP_${MILK}`);
});

it('returns whether products have been added to a list', async () => {
  const put = (wishlistCode: string) =>
    session.store.dispatch(
      endpoints.addProductsToWishList.initiate({
        wishlistCode,
        productCodeList: { productCodes: [OATS], isRemoveEntries: false },
      }),
    );
  // A refusal is returned as `error`, with the same code that `onFailure` receives above, and is
  // not thrown.
  expect(await put('nobody')).toEqual({ error: 'E150101' });
  expect(await put('WL1002')).toEqual({ data: null });
  // `OATS` is now in the list and still in the cart, because `isRemoveEntries` is false.
  expect(await session.held()).toEqual({ [MILK]: 2, [OATS]: 1 });
});
