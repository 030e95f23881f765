import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { I18n } from '@/i18n';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { TestProviders } from '../../../tests/TestProviders';
import WishlistDetail from './WishlistDetail';

const shop = openSandbox();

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
