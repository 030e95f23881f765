import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { setAppStore } from '@/store/AppStore';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { rootWorker } from '@/store/rootWorker';
import { SummaryRows } from './SummaryRows';

it('lists every discount and fee that the total includes', () => {
  setAppStore(createAppStore(reducers, rootWorker, []).store);
  const cart = {
    totalPriceWithoutPromotions: { value: 30 },
    productDiscounts: { value: 8 },
    orderDiscounts: { value: 5 },
    cashDiscount: { value: 9.1 },
    smallAmountCharge: { value: 20 },
    plasticBagCharge: { value: 1 },
    amountToPay: { value: 28.9 },
  };
  render(<SummaryRows cart={cart} offers={null} points={null} />);
  for (const amount of ['$30.00', '- $13.00', '- $9.10', '$7.90', '$20.00', '$1.00', '$28.90'])
    expect(screen.getByText(amount)).toBeVisible();
});

it('has no minus sign before a subtotal of zero', () => {
  setAppStore(createAppStore(reducers, rootWorker, []).store);
  const cart = {
    totalPriceWithoutPromotions: { value: 19.9 },
    productDiscounts: { value: 5 },
    cashDiscount: { value: 14.9 },
  };
  render(<SummaryRows cart={cart} offers={null} points={null} />);
  expect(screen.getByText('Subtotal').parentElement).toHaveTextContent('Subtotal$0.00');
});
