import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import type { OrderEntry } from '@/services/orders/records';
import { wantedQuantities } from '@/store/cart/quantitiesSlice';
import { TestIds } from '@/utils/testIds';
import { App, store } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import PurchasedItem from './PurchasedItem';

it('adds the products of an order again, but not its donated and free items', () => {
  const line = (code: string, quantity: number, more?: OrderEntry) => ({ product: { code }, quantity, ...more });
  const orderList = [
    line('1', 3, { autoAddedQuantity: 1 }),
    line('2', 5, { donationQuantity: 1 }),
    line('3', 1, { isGwp: true }),
  ];
  render(
    <App>
      <Screens of={{ PurchasedItem }} params={{ orderList }} />
    </App>,
  );
  fireEvent.click(screen.getByTestId(TestIds.btnAddAllToCart));
  expect(wantedQuantities(store.getState().cart)).toEqual({ 1: 2, 2: 4 });
});
