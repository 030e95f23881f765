import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import type { CartWsDTO, ConsignmentDelivery } from '@/services/cart/records';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { App, store } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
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
      <Screens of={{ Cart: Page }} />
    </App>,
  );
  return screen.queryAllByTestId('viewDelveryFee').map(({ textContent }) => textContent);
}

it('shows how much more to spend for free delivery, with an "Add more" button only for the shop itself', () => {
  expect(open({ consignmentDeliveries: [fee(60, 300, 100), fee(50, 600, 500, 'Florist')] })).toEqual([
    'Delivered by Larchmart$60.00?',
    'Florist$50.00?',
  ]);
  screen.getByText('Spend $100.00 more for free delivery');
  expect(screen.getAllByRole('button', { name: 'Add more' })).toHaveLength(1);
});

it.each([
  ['that is free', fee(0, 300, 100), 'Delivered by LarchmartFree', 1],
  ['whose threshold for free delivery is unknown', fee(60, 0, 0), 'Delivered by Larchmart$60.00', 0],
])('has no "Add more" button for a delivery %s', (_, part, text, bars) => {
  expect(open({ consignmentDeliveries: [part] })).toEqual([text]);
  expect(screen.queryAllByTestId('viewDeliveryProgress')).toHaveLength(bars);
  expect(screen.queryByRole('button')).toBeNull();
});

it('omits suppliers that only send vouchers', () => {
  const consignmentDeliveries = [fee(0, 1, 0, 'Cinema'), fee(0, 1, 0, 'Florist')];
  const entries = [from('Cinema', true), from('Florist', true), from('Florist', false)];
  expect(open({ consignmentDeliveries, entries })).toEqual(['FloristFree']);
});

it.each([
  [
    'the delivery fee, and the amount from which delivery is free',
    'HOME',
    fee(60, 300, 100),
    'Delivery costs $60.00. It is free from $300.00.',
  ],
  ["the shop's message about its stores", 'PICKUP_MIXED', fee(0, 0, 0), 'at the store'],
  ["the shop's message about its pick-up counters", 'PICKUP_IN_STORE', fee(0, 0, 0), 'at the counter'],
])('shows in a tip %s', async (_, type, part, tip) => {
  store.dispatch(
    BaseActions.setAppMessage([
      { messageCode: 'CNC_CART_TIP', message: 'at the store' },
      { messageCode: 'CNC_CART_TIP_ISLAND', message: 'at the counter' },
    ]),
  );
  open({ deliveryMode: { type }, consignmentDeliveries: [part] });
  expect(screen.queryByText(tip)).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: /^Show a tip/ }));
  await screen.findByText(tip);
});
