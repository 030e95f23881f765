import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../tests/app';
import { BareStack } from '../../../tests/BareStack';
import { DeliveryTitle } from './DeliveryTitle';

const Blank = () => null;
it.each([
  ['HOME', false],
  ['PICKUP_EXPRESS', true],
])('changes a cart that comes by %s among its own kind', async (type, isCCMethod) => {
  store.dispatch(CartActions.setCurrentCart({ deliveryMode: { type } }));
  render(
    <App>
      <NavigationContainer ref={NavigationService.navigationRef}>
        <BareStack.Navigator>
          <BareStack.Screen name="Cart">{() => <DeliveryTitle />}</BareStack.Screen>
          <BareStack.Screen name="Delivery" component={Blank} />
        </BareStack.Navigator>
      </NavigationContainer>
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
