/*
 * Tests sharing and wish lists through the real store against a sandboxed shop. Before each test a
 * new session begins for a member with two units of `MILK` in the cart. The tests dispatch actions
 * or call the page functions, then wait for the state, the messages or the requests that follow.
 * API methods are mocked only where the order or size of the answers matters.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import { addSharedListToNewWishlist, addToWishList } from '@/pages/shared-list/shareToWishlist';
import { CartApi } from '@/services/cart/CartApi';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import BaseActions from '../base/slice';
import CartActions from '../cart/slice';
import WishListActions from './slice';

const MILK = '301000';
const shop = openSandbox();
let session: Awaited<ReturnType<typeof goShopping>>;
/**
 * Replaces `session`, which the helpers below read at each call, so they follow a change of
 * shopper within a test.
 */
const enterShop = async (isMember = true) =>
  void (session = await goShopping(shop, { isMember, lines: { [MILK]: 2 } }));
beforeEach(() => enterShop());

const lists = () => session.store.getState().wishList;
const shareCart = async () =>
  (await CartApi.createShareList('current', session.cart().currentCart.code ?? '')).shareId ?? '';
/**
 * Copies the shared entries at the time of the call, so a shared wishlist has to be loaded before
 * this is used.
 */
const source = (shareId: string, shareType = 'shareCart') => ({
  shareId,
  shareType,
  shareWishList: lists().shareWishList,
});
/**
 * Resolves with the name of the callback that was called, so a test can await the load and check
 * its outcome at once.
 */
const load = () =>
  new Promise<string>((resolve) =>
    session.dispatch(
      WishListActions.getWishList(
        undefined,
        undefined,
        undefined,
        () => resolve('success'),
        () => resolve('failure'),
      ),
    ),
  );
const namesOf = () => lists().wishList.map(({ name }) => name);
/**
 * The paths of the requests that change something, in the order sent; loading is left out.
 */
const sent = () => shop.requests.filter(({ method }) => method !== 'GET').map(({ url }) => new URL(url).pathname);

it('loads a shared cart as it was, or the error code if it cannot be shown', async () => {
  const id = await shareCart();
  session.dispatch(CartActions.getShareList(id));
  await vi.waitFor(() =>
    expect(session.cart().shareList).toMatchObject({ includeProductList: [{ product: { code: MILK }, quantity: 2 }] }),
  );
  session.dispatch(CartActions.getShareList('old'));
  await vi.waitFor(() => expect(session.cart().shareList).toEqual([{ errorCode: 'E150123' }]));
  // The refused link must close the overlay as well.
  expect(session.overlay.isOpen).toBe(false);

  // The later of two opened links counts, even if it is answered first.
  const answers: ((list: object) => void)[] = [];
  const loading = vi
    .spyOn(CartApi, 'getShareList')
    .mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  session.dispatch(CartActions.getShareList('first'));
  session.dispatch(CartActions.getShareList('second'));
  // Answers in reverse order. The two lists have different keys, so the check below fails if the
  // first one wins.
  answers[1]?.({ includeProductList: [] });
  answers[0]?.({ excludeProductList: [] });
  await vi.waitFor(() => expect(session.cart().shareList).toEqual({ includeProductList: [] }));
  loading.mockRestore();
});

it('adds a shared list to one of the member’s, and shows an error if that is refused', async () => {
  expect([await load(), namesOf()]).toEqual(['success', ['My list', 'Picnic']]);
  await addToWishList(source(await shareCart()), 'WL1002');
  await addToWishList(source('old'), 'WL1002');
  expect(session.said).toEqual(['Saved to your list', expect.stringContaining('150123')]);
  // The id contains `/`, `?` and `#`, which would change the address if sent as they are. It must
  // arrive encoded, as a single part of the path.
  await addToWishList(source('../../users?x=1#'), 'WL1002');
  // Encoding leaves `..` unchanged, and in a path it would mean the parent. The last request is
  // still the one before, so this id has sent no change.
  await addToWishList(source('..'), 'WL1002');
  expect(sent().at(-1)).toContain(`/shareList/${encodeURIComponent('../../users?x=1#')}/toWishList/WL1002`);
  expect(session.said).not.toContain(undefined);
});

it('adds all products of a long shared wishlist, not only those on its page', async () => {
  const entries = Array.from({ length: 60 }, (_, at) => ({ product: { code: String(at) } }));
  // Serves real pages: with a size of 50, page 0 has 50 entries and page 1 the other 10.
  const loading = vi
    .spyOn(WishlistApi, 'getShareWishList')
    .mockImplementation(async (_, page, size) => ({ entries: entries.slice(page * size, (page + 1) * size) }));
  const saving = vi.spyOn(WishlistApi, 'moveToWishlist').mockResolvedValueOnce({});
  session.dispatch(WishListActions.getShareWishList({ wishListId: 'long', page: 0, pageSize: 50 }));
  await vi.waitFor(() => expect(lists().shareWishList).toHaveLength(50));
  await addToWishList(source('long', 'wishlist'), 'WL1002');
  // The store holds 50 entries, so 60 codes prove that the rest was loaded before saving.
  expect(saving.mock.lastCall?.[2]).toHaveLength(60);
  loading.mockRestore();
});

it('adds a shared list to a new one, once that has a unique name', async () => {
  const id = await shareCart();
  await load();
  const hidden = vi.fn();
  // The popup is not drawn. Its `onOk` is taken from the arguments of this mock and called as if
  // the member had confirmed.
  const showConfirm = vi.spyOn(Popup, 'WishlistConfirm').mockReturnValue(undefined);
  const onOk = vi.fn();
  addSharedListToNewWishlist(source(id), { onOk });
  const confirm = async (name: string) => showConfirm.mock.lastCall?.[0].onOk(hidden, { name });
  // The member already has a list of this name. The popup must stay open for another try, so
  // neither callback may have run.
  await confirm('Picnic');
  expect([hidden.mock.calls.length, onOk.mock.calls.length]).toEqual([0, 0]);
  expect(session.said).toEqual([expect.stringContaining('150102')]);
  // The ampersand and the Chinese character must come back unchanged in the reloaded names.
  await confirm('Soup & 麵');
  expect([hidden.mock.calls.length, onOk.mock.calls.length]).toEqual([1, 1]);
  expect(session.said.slice(1)).toEqual(['Saved to your list']);
  await vi.waitFor(() => expect(namesOf()).toEqual(['My list', 'Picnic', 'Soup & 麵']));
});

it('adds a shared wishlist to a guest’s cart, and calls one callback for each request', async () => {
  await enterShop(false);
  session.dispatch(WishListActions.getShareWishList({ wishListId: 'hotpot-night', page: 0, pageSize: 50 }));
  await vi.waitFor(() => expect(lists().shareWishList).toHaveLength(3));
  // Both requests write here, so an extra callback from the first would show up in the comparison
  // below.
  const outcomes: unknown[] = [];
  const add = (id: string) =>
    session.dispatch(
      WishListActions.addWishlistEntriesToCart(
        id,
        () => outcomes.push('added'),
        (code) => outcomes.push(code),
      ),
    );
  add('hotpot-night');
  await vi.waitFor(() => expect(session.cart().currentCart.totalUnitCount).toBe(5));
  add('old');
  await vi.waitFor(() => expect(outcomes).toEqual(['added', 'E150123']));
  // A guest has no lists to load, and the caller has to hear of that too.
  expect(await load()).toBe('failure');
});

it('loads the products for which the member has set a stock alarm', async () => {
  await WishlistApi.createProductInterest('current', MILK);
  session.dispatch({ type: 'GET_PERSONALIZED_DATA' });
  const codesWithAlert = () => session.store.getState().account.personalizedData?.productInterestsProductCodeList;
  await vi.waitFor(() => expect(codesWithAlert()).toEqual([MILK]));
  // `syncGoodsListOutOfStock` requests nothing until this flag is set.
  session.dispatch(BaseActions.setIsLogin(true));
  session.dispatch(WishListActions.syncGoodsListOutOfStock());
  await vi.waitFor(() => expect(session.store.getState().goods.subscribeMap).toEqual({ [MILK]: 1 }));
  // A refresh without `onSuccess`, so the answer goes into the store, where the next line looks
  // for it.
  session.dispatch(WishListActions.getNotifyMe({ page: 0 }, true));
  await vi.waitFor(() => expect(lists()).toMatchObject({ notifyMeList: [{}], notifyMePageInfo: { totalCount: 1 } }));
  expect([lists().fetching, session.overlay.isOpen]).toEqual([false, false]);
  expect((await WishlistApi.removeItemFromProductInterest({ userId: 'current', productCode: MILK })).success).toBe(
    true,
  );
});
