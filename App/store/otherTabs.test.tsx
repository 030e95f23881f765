import { fireEvent, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { Loading } from '@/components/loading/Loading';
import { CartApi } from '@/services/cart/CartApi';
import { openSandbox } from '../../tests/sandbox';
import { goShopping } from '../../tests/shopper';
import { syncCartWithOtherTabs } from './otherTabs';

const shop = openSandbox();

it('shows what was added in a window beside this one', async () => {
  const { cart } = await goShopping(shop, { isMember: true, lines: { 301000: 1 } });
  syncCartWithOtherTabs();
  vi.spyOn(document, 'hasFocus').mockReturnValue(false);
  fireEvent.blur(window);
  await CartApi.addBatchProduct('current', cart().currentCart.code ?? '', [
    { product: { code: '601100' }, quantity: 2 },
  ]);
  // The click that returns may already place an order, whose overlay has to stay.
  const hideOverlay = vi.spyOn(Loading, 'hidden');
  fireEvent.focus(window);
  await waitFor(() => expect(cart().currentCart.totalUnitCount).toBe(3));
  expect(hideOverlay).not.toHaveBeenCalled();
});
