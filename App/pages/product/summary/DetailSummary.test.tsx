/*
 * Renders DetailSummary as a screen with the real store and checks the prices, labels and tags
 * that a shopper would see. The table covers which price wins and which one it replaces. The last
 * two tests cover the waiting states: a product that is still loading, and a flash sale that is
 * not yet known.
 */
import { cleanup, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import type { GoodsDetail } from '@/services/product/records';
import type { FlashSaleDetail } from '@/services/promotions/records';
import { store } from '@/store';
import { TestIds } from '@/utils/testIds';
import { Screens } from '../../../../tests/Screens';
import DetailSummary from './DetailSummary';

/**
 * Zero and undefined both give no price, so the table can leave out the prices that a case does
 * not need.
 */
const money = (value?: number) => (value ? { value, formattedValue: `HK$${value}` } : undefined);
/**
 * `from` and `to` are hours relative to now. The defaults describe a sale that began an hour ago
 * and ends in an hour, while -2 and -1 describe one that ended an hour ago.
 */
const flashSale = (price: number, from = -1, to = 1): FlashSaleDetail => ({
  startDate: new Date(Date.now() + from * 3_600_000).toISOString(),
  endDate: new Date(Date.now() + to * 3_600_000).toISOString(),
  totalQuota: 100,
  remainingQuota: 25,
  flashSalePriceData: money(price),
});

function open(data: GoodsDetail, flashSaleDetail?: FlashSaleDetail, isPending = false) {
  const Page = () => <DetailSummary data={data} flashSaleDetail={flashSaleDetail} isPending={isPending} />;
  render(
    <Provider store={store}>
      <Screens of={{ ProductDetail: Page }} />
    </Provider>,
  );
}
/**
 * The amounts come in document order: the current price first, then the one it replaces.
 */
const amounts = () => screen.queryAllByTestId(TestIds.txtMoneyPrice).map(({ textContent }) => textContent);

// The numbers are the retail, mark-down and member prices, in that order. An equal mark-down, as
// in 10 and 10, must yield neither a second amount nor a label.
it.each<[string, number[], FlashSaleDetail | undefined, string, string[]]>([
  ['the usual price', [10], undefined, '', ['$10']],
  ['a lower price for everybody', [10, 8], undefined, 'Now only', ['$8', '$10']],
  ['no second price when it is no lower', [10, 10], undefined, '', ['$10']],
  ['a member price', [10, 8, 7], undefined, '', ['$7', '$8']],
  ['a flash sale', [10, 8], flashSale(5), 'Flash sale price', ['$5', '$8']],
  ['a flash sale next to a member price', [10, 8, 7], flashSale(5), 'Flash sale price', ['$5', '$7']],
  ['the usual price after a flash sale', [10], flashSale(5, -2, -1), '', ['$10']],
])('shows %s', (_, [retail, markDown, member], sale, label, expected) => {
  open({ zuduPrice: money(retail), zuduMarkDownPrice: money(markDown), zuduMarkDownMemPrice: money(member) }, sale);
  expect(amounts()).toEqual(expected);
  expect(screen.queryByTestId(TestIds.txtDiscountPriceLabel)?.textContent ?? '').toBe(label);
  expect(screen.queryAllByTestId(TestIds.viewPdpMemberPrice)).toHaveLength(member ? 1 : 0);
  expect(screen.queryAllByText('Only 25 left')).toHaveLength(label === 'Flash sale price' ? 1 : 0);
});

// The `<br>` is removed without leaving a space, hence "GreenTea". The price and the tag are in
// the data on purpose, to prove that they are held back.
it('shows only the name from the product card until the product has loaded', () => {
  const masterBrand = { code: 'leafmoor', name: 'Leafmoor' };
  open({ masterBrand, name: 'Green<br>Tea', zuduPrice: money(10), igcPromotionTag: ['Price drop'] }, undefined, true);
  expect(screen.getByTestId(TestIds.txtPdpProductFullName)).toHaveTextContent('Leafmoor GreenTea');
  expect(screen.queryByRole('link')).toBeNull();
  expect(amounts()).toEqual([]);
  expect(screen.queryByText('Price drop')).toBeNull();
});

// An undefined detail means not known yet, whereas an empty object means that there is no sale.
// The first page is unmounted in between, so that the second check reads only the second page.
it('shows no price until it is known whether a flash sale is running', () => {
  const data = { zuduPrice: money(10), flashSalePrice: { flashSalePriceData: money(5) } };
  open(data);
  expect(amounts()).toEqual([]);
  cleanup();
  open(data, {});
  expect(amounts()).toEqual(['$10']);
});
