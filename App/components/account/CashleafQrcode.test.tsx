import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NavigationService } from '@/navigation/NavigationService';
import * as clipboard from '@/platform/clipboard';
import VopActions from '@/store/bank-offers/slice';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import CashleafQrcode from './CashleafQrcode';

const { dispatch } = store;
const loyaltyInformation = { memberNumber: '70010', cardNumber: '29001' };
const show = (props = {}) =>
  render(
    <App>
      <CashleafQrcode {...props} />
    </App>,
  );
const code = () => screen.queryByRole('img', { name: 'Member card' });

beforeEach(() => {
  dispatch(BaseActions.setProfileInfo({ uid: 'a', loyaltyInformation }));
  dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: {} }));
});
afterEach(() => void vi.restoreAllMocks());

it.each([
  [false, 'HK$2,000.00', '12,345 ($2,000)'],
  [false, undefined, '12,345 ( -)'],
  [true, 'HK$1,234.50', '= HK$1,234.50'],
])('shows the value of the points (virtual card: %s)', (ENABLE_VIRTUAL_CARD_FACE, formattedValue, text) => {
  dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ENABLE_VIRTUAL_CARD_FACE } }));
  const pointBalanceInformation = { overallPointsBalance: 12345.6, overallAllowRedeemMoney: { formattedValue } };
  dispatch(BaseActions.setMemberPointBalance({ pointBalanceInformation }));
  show();
  expect(code()).toBeVisible();
  expect(screen.getByText((_, element) => element?.textContent === text && element.tagName === 'DIV')).toBeVisible();
});

it('takes the staff label from the VOP customer groups, if they have loaded', () => {
  const groups = (...crmSegmentCodes: string[]) => ({ userGroups: [{ uid: 'staff', crmSegmentCodes }] });
  dispatch(BaseActions.setProfileInfo({ uid: 'a', loyaltyInformation, ...groups('51', '54') }));
  const { unmount } = show();
  expect(screen.getByText('Staff')).toBeVisible();
  unmount();
  dispatch(VopActions.setCustomerGroups(groups('51', '55')));
  show();
  expect([screen.queryByText('Staff'), screen.getByText('Staff family')]).toEqual([null, expect.anything()]);
});

it('copies the member number without its "#", and confirms that for a while', async () => {
  vi.useFakeTimers();
  const copy = vi.spyOn(clipboard, 'copyText').mockResolvedValue(true);
  show();
  await act(async () => fireEvent.click(screen.getByText('Copy')));
  expect([copy.mock.lastCall, screen.queryByText('Copied')]).toEqual([['70010'], expect.anything()]);
  await act(async () => vi.runAllTimers());
  expect(screen.getByText('Copy')).toBeVisible();
  vi.useRealTimers();
});

it('reports its screen view if it is an overlay, or a missing card number instead', () => {
  const visit = vi.spyOn(FAEventLogger, 'sendScreenViewEvent').mockReturnValue(undefined);
  const fault = vi.spyOn(FAEventLogger, 'sendUserInfoWhenCardIdEmpty').mockReturnValue(undefined);
  show().unmount();
  expect(visit).not.toHaveBeenCalled();
  show({ outerPage: 'queueItMemberQrPage' }).unmount();
  expect([visit.mock.calls.length, fault.mock.calls.length]).toEqual([1, 0]);
  dispatch(BaseActions.setProfileInfo({ uid: 'a', loyaltyInformation: { memberNumber: '70010' } }));
  show({ outerPage: 'queueItMemberQrPage' });
  expect([visit.mock.calls.length, fault.mock.calls.length, code()]).toEqual([1, 1, null]);
});

it.each([
  ['on its own page', {}, 1],
  ['not over the no-network page', { outerPage: 'noNetworkPage' }, 0],
  ['not on the maintenance page', { comeFrom: 'maintainPage' }, 0],
])('offers to link a card only where the page for that can open: %s', (_, props, times) => {
  const opened = vi.spyOn(NavigationService, 'push').mockReturnValue();
  show(props).unmount();
  dispatch(BaseActions.setProfileInfo({ uid: 'a', loyaltyInformation: {} }));
  show(props);
  for (const link of screen.queryAllByText('Link a member card')) fireEvent.click(link);
  expect(opened.mock.calls).toEqual(Array(times).fill(['UpgradeCashleaf']));
});
