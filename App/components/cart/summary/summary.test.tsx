import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { setAppStore } from '@/store/AppStore';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { rootWorker } from '@/store/rootWorker';
import { SummaryRows } from './SummaryRows';

it('lists every fee that the total includes', () => {
  setAppStore(createAppStore(reducers, rootWorker, []).store);
  const cart = { smallAmountCharge: { value: 20 }, plasticBagCharge: { value: 1 }, amountToPay: { value: 28.9 } };
  render(<SummaryRows cart={cart} offers={null} points={null} />);
  for (const amount of ['$20.00', '$1.00', '$28.90']) expect(screen.getByText(amount)).toBeVisible();
});
