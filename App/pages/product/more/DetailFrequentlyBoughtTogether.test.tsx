/*
 * Checks the combined price of the page's product, fixed at $20, and a recommended one whose
 * prices vary by case. Each case then unticks the recommended product and expects the total to
 * fall back to $20.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import type { Product } from '@/services/product/records';
import { App } from '../../../../tests/app';
import DetailFrequentlyBoughtTogether from './DetailFrequentlyBoughtTogether';

const money = (value: number) => ({ value, formattedValue: `HK$${value}` });
/**
 * Leaving out the quota means that the number of items left is unknown, which must not count as
 * sold out the way 0 does.
 */
const sale = (remainingQuota?: number) => ({ remainingQuota, flashSalePriceData: money(5) });
const last = { code: 'last' };

// Each expected total is 20 plus the price that applies: 5 on sale gives 25. A member price of 7
// beside a usual 9 gives two totals, 27 and 29.
it.each<[string, Product, string]>([
  ['the sale price', { flashSalePrice: sale(3), zuduPrice: money(9) }, 'Together $25.00'],
  ['the sale price without a number of items left', { flashSalePrice: sale(), zuduPrice: money(9) }, 'Together $25.00'],
  ['the usual price once the sale is sold out', { flashSalePrice: sale(0), zuduPrice: money(9) }, 'Together $29.00'],
  ['a lower price for everybody', { zuduMarkDownPrice: money(8), zuduPrice: money(9) }, 'Together $28.00'],
  [
    'the member price next to the one for everybody',
    { zuduMarkDownMemPrice: money(7), zuduPrice: money(9) },
    '$27.00$29.00',
  ],
  ['nothing for a product without a price', {}, 'Together $20.00'],
])('totals the prices that the cart will charge: %s', (_, other, text) => {
  const products = [{ ...other, code: 'other', name: 'Tea' }, last];
  render(<DetailFrequentlyBoughtTogether products={{ products }} pdpData={{ code: 'this', zuduPrice: money(20) }} />, {
    wrapper: App,
  });
  // A function, so that the total is looked up again after the click.
  const total = () => screen.getByText('Together').parentElement;
  expect(total()).toHaveTextContent(text);
  fireEvent.click(screen.getByRole('checkbox', { name: 'Tea' }));
  expect(total()).toHaveTextContent('Together $20.00');
});
