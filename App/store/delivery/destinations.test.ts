/*
 * Changes the pick-up store by dispatching actions to a sandbox shop, then checks the cart in the
 * state. Store changes are awaited through their success callback, so they run one after another.
 */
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
  // After a failed load the refresh is spawned, so the success callback may run before the new
  // store is in the state.
  await vi.waitFor(() => expect(cart().currentCart).toMatchObject({ pickupStore: { name: 'LM101' } }));
});

it('checks the cart again at the new pick-up store, before the previous problems could be adjusted', async () => {
  const SCARCE = '101800';
  const [SOLD_OUT, ALSO_SOLD_OUT, IN_STOCK] = ['LM101', 'LM1038', 'LM205'];
  const { dispatch, cart, held } = await goShopping(shop, { isMember: true, lines: { [SCARCE]: 1 } });
  const pickUpAt = (storeId: string) =>
    new Promise<void>((resolve) =>
      dispatch(CartActions.setPickUpStore({ storeId, pickupExpressEligible: true }, resolve)),
    );
  await pickUpAt(SOLD_OUT);
  await new Promise<unknown>((resolve) => dispatch(CartActions.validateCart(undefined, undefined, resolve)));
  const before = cart().validateCartResponse;
  expect(before).toHaveLength(1);
  await pickUpAt(ALSO_SOLD_OUT);
  await vi.waitFor(() => expect(cart().validateCartResponse).toHaveLength(1));
  // Both stores give one problem, so the length cannot tell the answers apart; a different array
  // shows that the response was replaced.
  expect(cart().validateCartResponse).not.toBe(before);

  await pickUpAt(IN_STOCK);
  await new Promise<void>((resolve) => dispatch(CartActions.adjustMyCart(resolve)));
  // Problems found at the previous stores must not reduce the quantity here.
  expect(await held()).toEqual({ [SCARCE]: 1 });
});
