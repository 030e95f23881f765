import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import * as clipboard from '@/platform/clipboard';
import { ScreenBrightness } from '@/platform/screenBrightness';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import MemberCard from './MemberCard';

const open = () =>
  render(
    <App>
      <MemberCard close={() => undefined} />
    </App>,
  );
const code = () => screen.queryByRole('img', { name: 'Member card' });

afterEach(() => void vi.restoreAllMocks());

it.each([
  [{ overallPointsBalance: 12345.6, overallAllowRedeemMoney: { formattedValue: '$61.00' } }, '12,345', '$61'],
  [{ overallPointsBalance: '980', overallAllowRedeemMoney: { formattedValue: '$4.90' } }, '980', '$4.90'],
  [undefined, '-', '-'],
])('shows the points and their value', (pointBalanceInformation, points, worth) => {
  store.dispatch(BaseActions.setMemberPointBalance({ pointBalanceInformation }));
  open();
  expect(screen.getByText(`${points} points`)).toBeVisible();
  expect(screen.getByText(`worth about ${worth}`)).toBeVisible();
});

it('shows the card number as a code, and copies the member number', () => {
  const copy = vi.spyOn(clipboard, 'copyText').mockResolvedValue(true);
  const { unmount } = open();
  expect([code(), screen.getByText('#')]).toEqual([null, expect.anything()]);
  unmount();

  store.dispatch(
    BaseActions.setProfileInfo({ uid: '1', loyaltyInformation: { memberNumber: '70010', cardNumber: '29001' } }),
  );
  open();
  expect(code()).toBeVisible();
  fireEvent.click(screen.getByText('Copy'));
  expect(copy).toHaveBeenCalledWith('70010');
});

it('raises the screen brightness while open, and never after closing', async () => {
  const calls: (number | string)[] = [];
  let answer: (level: number) => void = () => {};
  vi.spyOn(ScreenBrightness, 'getBrightness').mockImplementation(() => new Promise((resolve) => (answer = resolve)));
  vi.spyOn(ScreenBrightness, 'setBrightness').mockImplementation(async (level) => void calls.push(level));
  vi.spyOn(ScreenBrightness, 'resetBrightness').mockImplementation(async () => void calls.push('reset'));

  const first = open();
  await act(async () => answer(0.3));
  await act(async () => first.unmount());
  expect(calls).toEqual([1, 'reset']);

  const second = open();
  second.unmount();
  await act(async () => answer(0.3));
  expect(calls).toEqual([1, 'reset']);
});
