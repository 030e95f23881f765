import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import { DeliveryTitle } from './DeliveryTitle';

it.each([
  ['HOME', false],
  ['PICKUP_EXPRESS', true],
])("opens the delivery page at the cart's current delivery method (%s)", async (type, isCCMethod) => {
  store.dispatch(CartActions.setCurrentCart({ deliveryMode: { type } }));
  render(
    <App>
      <Screens of={{ Cart: () => <DeliveryTitle />, Delivery: null }} />
    </App>,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Change' }));
  await waitFor(() =>
    expect(NavigationService.navigationRef.getCurrentRoute()).toMatchObject({
      name: 'Delivery',
      params: { comeFrom: 'cart', isCCMethod },
    }),
  );
});
