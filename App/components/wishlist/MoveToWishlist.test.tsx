import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { OverlayHost } from '@/components/popup/Overlays';
import { SheetHost } from '@/components/sheet/SheetHost';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { TestIds } from '@/utils/testIds';
import { BareStack } from '../../../tests/BareStack';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { MoveToWishlist } from './MoveToWishlist';

const shop = openSandbox();
const metrics = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, right: 0, bottom: 0, left: 0 } };

it('moves a product once, however often a list is tapped, and lets the member try again after a failure', async () => {
  const { store, said } = await goShopping(shop, { isMember: true });
  await WishlistApi.createWishlist('Party');
  const move = vi.spyOn(WishlistApi, 'moveToWishlist').mockRejectedValueOnce({ message: '', code: 500 });
  render(
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={metrics}>
        <OverlayHost>
          <SheetHost>
            <NavigationContainer>
              <BareStack.Navigator>
                <BareStack.Screen name="WishList">
                  {() => <MoveToWishlist productCode="902600" wishlistCode="other" close={() => {}} />}
                </BareStack.Screen>
              </BareStack.Navigator>
            </NavigationContainer>
          </SheetHost>
        </OverlayHost>
      </SafeAreaProvider>
    </Provider>,
  );
  const [list] = await screen.findAllByTestId(TestIds.btnShowWishlist, undefined, { timeout: 5000 });
  const tapTwice = () =>
    act(async () => {
      fireEvent.click(list!);
      fireEvent.click(list!);
    });
  await tapTwice();
  expect([move.mock.calls.length, said.length]).toEqual([1, 1]);
  await tapTwice();
  expect(move.mock.calls).toHaveLength(2);
  expect(move).toHaveBeenLastCalledWith('other', expect.any(String), '902600', true);
});
