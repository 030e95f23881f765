import { NavigationContainer, useRoute } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { CartApi } from '@/services/cart/CartApi';
import type { CartWsDTO } from '@/services/cart/records';
import { store } from '@/store';
import { sendAdds } from '@/store/cart/addQueue';
import CartActions from '@/store/cart/slice';
import { TestIds } from '@/utils/testIds';
import { BareStack } from '../../../tests/BareStack';
import { openSandbox } from '../../../tests/sandbox';
import AddOnOffers from './AddOnOffers';

const tea = { code: 'BP_101', name: 'Green Tea', zuduPrice: { value: 30, formattedValue: 'HK$30.00' } };
const home: CartWsDTO = {
  code: '1',
  guid: 'g',
  selectedDistrict: 'EAST',
  deliveryMode: { type: 'HOME', code: 'HomeDelivery-zuvar' },
  entries: [],
};
const lacking = (value: number) => [{ rozoravoDelivery: true, awayFreeDeliveryAmount: { value } }];
const Cart = () => <output>{JSON.stringify(useRoute().params ?? {})}</output>;

openSandbox();
const offers = vi.spyOn(CartApi, 'getRedemptionList');
beforeEach(() => void offers.mockClear().mockResolvedValue({ products: [tea] }));

function open(cart: CartWsDTO) {
  store.dispatch(CartActions.setAnonymousGUID('g'));
  store.dispatch(CartActions.setCurrentCart({ ...home, ...cart }));
  render(
    <Provider store={store}>
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <NavigationContainer ref={NavigationService.navigationRef}>
          <BareStack.Navigator>
            <BareStack.Screen name="Cart" component={Cart} />
            <BareStack.Screen name="AddOnOffers" component={AddOnOffers} />
          </BareStack.Navigator>
        </NavigationContainer>
      </SafeAreaInsetsContext>
    </Provider>,
  );
  act(() => NavigationService.navigate('AddOnOffers'));
}

it('offers more until delivery is free, and has the cart look again at what was added', async () => {
  open({ consignmentDeliveries: lacking(12.5) });
  expect(await screen.findByTestId(TestIds.txtAddonOfferProductName)).toHaveTextContent('Green Tea');
  const response = { statusCode: 'success', quantity: 1, quantityAdded: 1, entry: { product: { code: '101' } } };
  const answer = { data: { cartModifications: [response] }, errorCode: 200, success: true };
  vi.spyOn(CartApi, 'getCart').mockResolvedValue({ ...home });
  const held = { ...home, entries: [{ entryNumber: 0, quantity: 1, product: { code: '101' } }] };
  vi.spyOn(CartApi, 'getCartMini').mockResolvedValue({ data: held, errorCode: 200, success: true });
  const add = vi.spyOn(CartApi, 'addBatchProduct').mockResolvedValue(answer);
  fireEvent.click(screen.getByTestId(TestIds.btnPdpAddToCart));
  await waitFor(() => expect(store.getState().cart.updatingProduct).toBe(true));
  sendAdds();
  await waitFor(() => expect(store.getState().cart.updatingProduct).toBe(false));
  expect(add).toHaveBeenCalledOnce();
  expect(screen.getByTestId(TestIds.btnAddOnOffer)).toHaveTextContent('1');
  fireEvent.click(screen.getByRole('button', { name: 'Go back' }));
  await waitFor(() => expect(screen.getByRole('status')).toHaveTextContent('{"needCallStockFulfillment":true}'));
});

it('says so when delivery is free already, and asks for no offers', () => {
  open({ consignmentDeliveries: lacking(0) });
  expect(screen.getByTestId(TestIds.txtFreeDelivery)).toHaveTextContent('Your order is delivered free of charge');
  expect(offers).not.toHaveBeenCalled();
});
