/*
 * Runs the wishlist page against a sandboxed shop with a signed-in member, and checks two
 * situations that depend on timing: a list that disappears while the page is open, and two taps
 * that arrive together.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { I18n } from '@/i18n';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { TestProviders } from '../../../tests/TestProviders';
import WishlistDetail from './WishlistDetail';

const shop = openSandbox();

// The page has already loaded both lists when one is deleted, so its tab is still there to be
// tapped. The retry has to reload the lists, too, for the page to fall back to the remaining one.
it('opens another list on a retry if the selected one was deleted on another phone', async () => {
  const { store } = await goShopping(shop, { isMember: true });
  const { code = '' } = await WishlistApi.createWishlist('Zoo trip');
  render(
    <TestProviders store={store}>
      <Screens of={{ WishlistDetail }} />
    </TestProviders>,
  );
  const tab = await screen.findByText('Zoo trip');
  await WishlistApi.deleteWishlist(code);
  fireEvent.click(tab);
  fireEvent.click(await screen.findByRole('button', { name: I18n.t('categories.serverErr') }));
  expect(await screen.findByText('Lemons')).toBeVisible();
  expect(screen.queryByText('Zoo trip')).toBeNull();
});

it('adds the selected products once if a busy phone reports two taps together', async () => {
  const { store, held } = await goShopping(shop, { isMember: true });
  render(
    <TestProviders store={store}>
      <Screens of={{ WishlistDetail, Delivery: null }} />
    </TestProviders>,
  );
  fireEvent.click(await screen.findByText(I18n.t('wishlist.select')));
  fireEvent.click(screen.getByText(I18n.t('wishlist.selectAll')));
  const add = screen.getByRole('button', { name: /Add to cart \(/i });
  // Both clicks happen within one `act`, so React doesn't render in between and the button can't
  // be disabled for the second.
  act(() => {
    add.click();
    add.click();
  });
  await shop.finish();
  const quantities = Object.values(await held());
  // Without this check, an empty cart would need a closer look to tell it from a wrong quantity.
  expect(quantities.length).toBeGreaterThan(0);
  // The set merges equal quantities, so this holds only if each product is in the cart exactly
  // once.
  expect(new Set(quantities)).toEqual(new Set([1]));
});
