/*
 * Renders the page against the sandbox shop with a member's session and checks three paths: adding
 * a whole list, meeting a list without a code, and recovering from a failed start. The spies on
 * WishlistApi shape the answers, so each must be in place before open mounts the page and its
 * first load begins.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { I18n } from '@/i18n';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import WishListActions from '@/store/wishlist/slice';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { TestProviders } from '../../../tests/TestProviders';
import { WishlistProducts } from './WishlistProducts';

const shop = openSandbox();

const open = ({ store }: Awaited<ReturnType<typeof goShopping>>) =>
  render(
    <TestProviders store={store}>
      <Screens of={{ Cart: WishlistProducts }} />
    </TestProviders>,
  );

it('adds all products of a long list to the cart', async () => {
  const session = await goShopping(shop, { isMember: true });
  const { data: { code: wishlistCode = '' } = {} } = await WishlistApi.getDefaultWishList();
  for (const productCode of ['301000', '601100']) await WishlistApi.addItemToWishlist({ wishlistCode, productCode });
  // Taken before the spy replaces the property. Calling WishlistApi.getSelectedWishListItems
  // inside the mock would call the mock again without end.
  const { getSelectedWishListItems } = WishlistApi;
  // The smaller size comes after the spread, so it overrides the 50 that the page asks for and
  // makes a short list span several pages.
  vi.spyOn(WishlistApi, 'getSelectedWishListItems').mockImplementation((query) =>
    getSelectedWishListItems({ ...query, pageSize: 2 }),
  );
  open(session);
  fireEvent.click(await screen.findByText('Add all to cart'));
  await vi.waitFor(async () => expect(await session.held()).toEqual({ 102001: 1, 301000: 1, 601100: 1 }));
});

it('skips a list without a code', async () => {
  const session = await goShopping(shop, { isMember: true });
  const { getWishList } = WishlistApi;
  vi.spyOn(WishlistApi, 'getWishList').mockImplementation(async () => {
    const answer = await getWishList();
    // The nameless list comes first because the page falls back to the first list while no tab is
    // picked.
    return { ...answer, data: { wishlists: [{ name: 'Nameless' }, ...(answer.data?.wishlists ?? [])] } };
  });
  open(session);
  expect(await screen.findByText('Add all to cart')).toBeDefined();
});

it('offers a retry if the default list could not be created', async () => {
  const session = await goShopping(shop, { isMember: true });
  const answer = await WishlistApi.getWishList();
  vi.spyOn(WishlistApi, 'getWishList').mockResolvedValue({ ...answer, data: { wishlists: [] } });
  // Only the first call is rejected. The overview of lists stays empty for the whole test, so the
  // retry can succeed only through a second, real call for the default list.
  vi.spyOn(WishlistApi, 'getDefaultWishList').mockRejectedValueOnce({ message: '' });
  open(session);
  const retryButton = await screen.findByRole('button', { name: I18n.t('categories.serverErr') });
  // The member's other lists load at the same time.
  act(() => void session.store.dispatch(WishListActions.getNotifyMeListSuccess()));
  fireEvent.click(retryButton);
  expect(await screen.findByText('Add all to cart')).toBeDefined();
});
