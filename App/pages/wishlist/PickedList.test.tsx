/*
 * Checks that adding a whole wishlist to the cart also covers products beyond the first page of
 * results. The list is filled through the API, pages are cut to two products, and the sandbox's
 * cart is read after the tap.
 */
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { AppFrame } from '../../../tests/AppFrame';
import { BareStack } from '../../../tests/BareStack';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { PickedList } from './PickedList';

const shop = openSandbox();

it('puts all of a long list into the cart', async () => {
  const session = await goShopping(shop, { isMember: true });
  const { data: { code: wishlistCode = '' } = {} } = await WishlistApi.getDefaultWishList();
  for (const productCode of ['301000', '601100']) await WishlistApi.addItemToWishlist({ wishlistCode, productCode });
  // Taken before the spy replaces it. The mock would otherwise call itself without end.
  const { getSelectedWishListItems } = WishlistApi;
  // Two per page makes three products need a second request, without building a really long list.
  vi.spyOn(WishlistApi, 'getSelectedWishListItems').mockImplementation((query) =>
    getSelectedWishListItems({ ...query, pageSize: 2 }),
  );
  render(
    <AppFrame store={session.store}>
      <NavigationContainer>
        <BareStack.Navigator>
          <BareStack.Screen name="Cart">{() => <PickedList isFront />}</BareStack.Screen>
        </BareStack.Navigator>
      </NavigationContainer>
    </AppFrame>,
  );
  fireEvent.click(await screen.findByText('Add all to cart'));
  // The cart fills some time after the tap, so the check repeats until it holds. 102001 is not
  // added above and comes from the sandbox's own data.
  await vi.waitFor(async () => expect(await session.held()).toEqual({ 102001: 1, 301000: 1, 601100: 1 }));
});
