/*
 * Runs `ResetPassword` against the sandbox shop, from refused input to the stored password.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import { App } from '../../../../tests/app';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import ResetPassword from './ResetPassword';

const shop = openSandbox();

it('sets a strong password that was typed twice, for the account that it was opened with', async () => {
  const alert = vi.spyOn(Popup, 'Alert').mockReturnValue(undefined);
  const accountParams = { email: 'chan.siu.man@larchmart.example', otpVerify: { passphrase: '123456' } };
  render(<Screens of={{ ResetPassword }} params={{ accountParams }} />, { wrapper: App });
  const type = (name: string, value: string) => fireEvent.change(screen.getByLabelText(name), { target: { value } });
  const confirm = () => screen.getByRole('button', { name: 'Confirm' });
  // Each pair breaks one rule. The first matches but has no capital letter; the second is strong
  // both times but differs in the last digit. The button must stay disabled for both.
  for (const [pwd, checkPwd] of [
    ['maple2026', 'maple2026'],
    ['Maple2026', 'Maple2027'],
  ] as const) {
    type('New password', pwd);
    type('Repeat new password', checkPwd);
    expect(confirm()).toHaveAttribute('aria-disabled', 'true');
  }
  type('Repeat new password', 'Maple2026');
  fireEvent.click(confirm());
  // The second click comes before the first request has been answered. The expected count of 1
  // below shows that it must not send another.
  fireEvent.click(confirm());
  await waitFor(() => expect(alert).toHaveBeenCalled());
  expect([shop.requests.length, shop.members.members[0]?.password]).toEqual([1, 'Maple2026']);
});
