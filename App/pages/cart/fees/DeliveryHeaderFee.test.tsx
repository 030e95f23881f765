import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import type { CartWsDTO, ConsignmentDelivery } from '@/services/cart/records';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../../tests/app';
import { BareStack } from '../../../../tests/BareStack';
import { DeliveryHeaderFee } from './DeliveryHeaderFee';

const fee = (charge: number, threshold: number, away: number, supplier?: string): ConsignmentDelivery => ({
  rozoravoDelivery: !supplier,
  supplier: supplier ? { code: supplier, name: supplier } : undefined,
  deliveryCharge: { value: charge },
  freeDeliveryThreshold: { value: threshold },
  awayFreeDeliveryAmount: { value: away },
});
const from = (supplier: string, zuduIsVirtualProduct: boolean) => ({
  supplier: { code: supplier },
  product: { zuduIsVirtualProduct },
});

function open(cart: CartWsDTO) {
  store.dispatch(CartActions.setCurrentCart({ code: '1', deliveryMode: { type: 'HOME' }, ...cart }));
  const Page = () => <DeliveryHeaderFee />;
  render(
    <App>
      <NavigationContainer>
        <BareStack.Navigator>
          <BareStack.Screen name="Cart" component={Page} />
        </BareStack.Navigator>
      </NavigationContainer>
    </App>,
  );
  return screen.queryAllByTestId('viewDelveryFee').map(({ textContent }) => textContent);
}

it('tells what is missing for free delivery, and offers more of the shop itself only', () => {
  expect(open({ consignmentDeliveries: [fee(60, 300, 100), fee(50, 600, 500, 'Florist')] })).toEqual([
    'Delivered by Larchmart$60.00',
    'Florist$50.00',
  ]);
  screen.getByText('$100.00 more and delivery is free');
  expect(screen.getAllByRole('button')).toHaveLength(1);
});

it.each([
  ['that comes free', fee(0, 300, 100), 'Delivered by LarchmartFree', 1],
  ['whose limits are unknown', fee(60, 0, 0), 'Delivered by Larchmart$60.00', 0],
])('offers nothing more for a part %s', (_, part, text, bars) => {
  expect(open({ consignmentDeliveries: [part] })).toEqual([text]);
  expect(screen.queryAllByTestId('viewDeliveryProgress')).toHaveLength(bars);
  expect(screen.queryByRole('button')).toBeNull();
});

it('leaves out suppliers who only send vouchers', () => {
  const consignmentDeliveries = [fee(0, 1, 0, 'Cinema'), fee(0, 1, 0, 'Florist')];
  const entries = [from('Cinema', true), from('Florist', true), from('Florist', false)];
  expect(open({ consignmentDeliveries, entries })).toEqual(['FloristFree']);
});
