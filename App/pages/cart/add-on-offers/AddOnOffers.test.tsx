import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { CartApi } from '@/services/cart/CartApi';
import type { CartWsDTO } from '@/services/cart/records';
import { store } from '@/store';
import { sendAdds } from '@/store/cart/adding/addQueue';
import CartActions from '@/store/cart/slice';
import { TestIds } from '@/utils/testIds';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { TestProviders } from '../../../../tests/TestProviders';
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

openSandbox();
const offers = vi.spyOn(CartApi, 'getRedemptionList');
beforeEach(() => void offers.mockClear().mockResolvedValue({ products: [tea] }));

function open(cart: CartWsDTO) {
  store.dispatch(CartActions.setAnonymousGUID('g'));
  store.dispatch(CartActions.setCurrentCart({ ...home, ...cart }));
  render(
    <TestProviders store={store}>
      <Screens of={{ Cart: null, AddOnOffers }} />
    </TestProviders>,
  );
  act(() => NavigationService.navigate('AddOnOffers'));
}

it('offers products to add while delivery is not free yet', async () => {
  open({ consignmentDeliveries: lacking(12.5) });
  expect(await screen.findByTestId(TestIds.txtAddonOfferProductName)).toHaveTextContent('Green Tea');
  const lineOf = (quantity: number) => ({ entryNumber: 0, quantity, product: { code: '101' } });
  const answerOf = (quantity: number) => ({
    statusCode: 'success',
    quantity,
    quantityAdded: 1,
    entry: lineOf(quantity),
  });
  const cartWith = (quantity: number) => ({ ...home, entries: quantity ? [lineOf(quantity)] : [] });
  vi.spyOn(CartApi, 'getCart').mockResolvedValue(cartWith(0));
  const refreshed = vi.spyOn(CartApi, 'getCartMini');
  const ends = (quantity: number) =>
    refreshed.mockResolvedValue({ data: cartWith(quantity), errorCode: 200, success: true });
  const answeredWith = (quantity: number) => ({
    data: { cartModifications: [answerOf(quantity)] },
    errorCode: 200,
    success: true,
  });
  const first = vi.spyOn(CartApi, 'addBatchProduct').mockResolvedValue(answeredWith(1));
  const more = vi.spyOn(CartApi, 'updateBatchProduct').mockResolvedValue(answeredWith(2));

  ends(1);
  fireEvent.click(screen.getByTestId(TestIds.btnPdpAddToCart));
  await waitFor(() => expect(store.getState().cart.currentCart.entries).toHaveLength(1));
  expect(first).toHaveBeenCalledExactlyOnceWith('anonymous', 'g', [{ product: { code: '101' }, quantity: 1 }]);
  expect(screen.getByTestId(TestIds.btnAddOnOffer)).toHaveTextContent('1');
  ends(2);
  fireEvent.click(screen.getByTestId(TestIds.btnPlus));
  sendAdds();
  await waitFor(() => expect(more).toHaveBeenCalledOnce());
  await waitFor(() => expect(store.getState().cart.updatingProduct).toBe(false));
  expect(screen.getByTestId(TestIds.btnAddOnOffer)).toHaveTextContent('2');
});

it('says that delivery is already free, and requests no offers', () => {
  open({ consignmentDeliveries: lacking(0) });
  expect(screen.getByTestId(TestIds.txtFreeDelivery)).toHaveTextContent('Your order is delivered free of charge');
  expect(offers).not.toHaveBeenCalled();
});
