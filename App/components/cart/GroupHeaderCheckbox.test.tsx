import { fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { expect, it, vi } from 'vitest';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import { GroupHeaderCheckbox } from './GroupHeaderCheckbox';

type Props = ComponentProps<typeof GroupHeaderCheckbox>;
const slot = (hour: string, status: string) => ({
  startDate: `2026-03-05T${hour}:00:00+08:00`,
  endDate: `2026-03-05T${hour}:30:00+08:00`,
  status,
});
const timeslot = [{ value: { slots: [slot('09', 'FULL')] } }, { value: { slots: [slot('13', 'AVAILABLE')] } }];
const own = { name: 'larchmart', isFA: false };
const supplier = { name: 'Florist', code: 'F1', isSDD: true, isFA: false };
const flagshipStoreConfig = { rozoravoStoreCode: ['F1'], estimatedDeliveryDay: 3 };

const textOf = (props: Props) => {
  store.dispatch(BaseActions.setAppMessage([{ messageCode: 'cart_vp_delivery_note', message: 'Sent by e-mail' }]));
  render(
    <App>
      <GroupHeaderCheckbox {...props} />
    </App>,
  );
  return screen.getByTestId('viewDeliveryEarliestTime').textContent;
};

it.each<[string, Props, RegExp]>([
  [
    'the earliest free timeslot',
    { group: own, timeslot },
    /^LarchmartEarliest delivery 2026\/03\/05 \(THU\) 13:00 - 13:30$/,
  ],
  ['no timeslot when all are taken', { group: own, timeslot: timeslot.slice(0, 1) }, /^Larchmart$/],
  ['a supplier', { group: supplier, timeslot }, /^Delivered by Florist$/],
  [
    'the delivery date of a flagship store',
    { group: supplier, timeslot, flagshipStoreConfig },
    /Expected on \d{4}\/\d\d\/\d\d/,
  ],
  [
    'the delivery date of a flagship store in a cart that needs no timeslot',
    { group: supplier, timeslot: [], flagshipStoreConfig, children: 'Times' },
    /Expected on \d{4}\/\d\d\/\d\d/,
  ],
  ["a supplier's e-vouchers", { group: { ...supplier, isVP: true } }, /^E-vouchers from Florist\?Sent by e-mail$/],
  [
    "a supplier's e-vouchers in a cart with delivery times",
    { group: { ...supplier, isVP: true }, children: 'Times' },
    /^E-vouchers from Florist\?Florist sends you the voucher by e-mail\.$/,
  ],
  [
    'the items that did not arrive in full',
    { group: { ...own, entries: [{ purchasedQuantity: 3, purchasedFulfilledQty: 2 }, {}] }, haveShopshippedItem: true },
    /1 of these did not arrive in full/,
  ],
  ['a donation', { group: { isFA: true, isVP: true } }, /^Give it to the food bankDonation/],
  ['the label of a donation that is loading', { group: { isFA: true }, loading: true }, /^Donation$/],
])('shows %s', (_, props, text) => {
  expect(textOf(props)).toMatch(text);
});

it("opens the supplier's pages from its logo", () => {
  const handleDeeplinkJump = vi.fn();
  setLinkRouter({ handleDeeplinkJump });
  const entries = [{ product: { flagshipStores: [{ webUrl: '/florist' }] } }];
  textOf({ group: { ...supplier, supplierIcon: { url: '/logo.svg' }, entries } });
  fireEvent.click(screen.getByRole('button', { name: 'Florist' }));
  expect(handleDeeplinkJump).toHaveBeenCalledWith(expect.stringMatching(/\/en\/florist$/));
});
