import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { OverlayHost } from '@/components/popup/Overlays';
import CartActions from '@/store/cart/slice';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { goShopping } from '../../../tests/shopper';
import { TestProviders } from '../../../tests/TestProviders';
import AddressAdd from './AddressAdd';

const shop = openSandbox();

it('delivers a cart without an address to the new one only, not to the default one too', async () => {
  const { store, cart, changes } = await goShopping(shop, { isMember: true });
  store.dispatch(CartActions.setCurrentCart({ ...cart().currentCart, deliveryAddress: undefined }));
  const addressData = {
    titleCode: 'ms',
    firstName: 'Siu Man',
    lastName: 'Chan',
    mobileNumber: '51234567',
    area: 'KLN',
    district: 'KWUNTONG',
    unitNumber: 'B',
    streetName: '1 Quarry Lane',
  };
  render(
    <TestProviders store={store}>
      <OverlayHost>
        <Screens of={{ AddressAdd, Cart: null }} params={{ comeFrom: 'Cart', emptyAddress: true, addressData }} />
      </OverlayHost>
    </TestProviders>,
  );
  await screen.findByDisplayValue('1 Quarry Lane');
  await shop.rest();
  fireEvent.click(screen.getByText('Save address'));
  await waitFor(() => expect(cart().currentCart.deliveryAddress).toMatchObject({ streetName: '1 Quarry Lane' }));
  await shop.rest();
  expect((await changes()).map(([path]) => path)).toEqual(['PUT /deliverymode', 'PUT /addresses/delivery']);
});
