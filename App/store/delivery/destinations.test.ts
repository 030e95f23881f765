import { expect, it, vi } from 'vitest';
import { CartApi } from '@/services/cart/CartApi';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import CartActions from '../cart/slice';

const shop = openSandbox();

it('shows the new pick-up store even if the cart fails to load after the change', async () => {
  const { dispatch, cart } = await goShopping(shop);
  vi.spyOn(CartApi, 'getCart').mockRejectedValueOnce({ message: '' });
  await new Promise<void>((resolve) => dispatch(CartActions.setPickUpStore({ storeId: 'LM101' }, resolve)));
  await vi.waitFor(() => expect(cart().currentCart).toMatchObject({ pickupStore: { name: 'LM101' } }));
});
