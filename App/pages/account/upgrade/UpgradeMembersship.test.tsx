import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { App, store } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import UpgradeMembersship from './UpgradeMembersship';

it('does not request the membership until both passwords are strong and match', () => {
  const dispatch = vi.spyOn(store, 'dispatch');
  const params = { profileInfo: { firstName: 'Ann', email: 'ann@larch.hk' } };
  render(<Screens of={{ UpgradeMembersship }} params={params} />, { wrapper: App });
  const type = (name: string, value: string) => fireEvent.change(screen.getByLabelText(name), { target: { value } });
  const confirm = () => fireEvent.click(screen.getByRole('button', { name: 'Confirm' }));
  expect(screen.getByText('ann@larch.hk')).toBeInTheDocument();
  type('E-mail address or mobile number', 'ann@larch.hk');
  type('New password', 'Maple2026');
  type('Repeat new password', 'Maple2027');
  expect(screen.getByRole('alert')).toHaveTextContent('The two passwords are not the same');
  confirm();
  expect(dispatch).not.toHaveBeenCalled();

  type('Repeat new password', 'Maple2026');
  fireEvent.click(screen.getByRole('checkbox', { name: 'Tell me about offers and events' }));
  confirm();
  const [action] = dispatch.mock.lastCall ?? [];
  expect(action).toMatchObject({
    loginForm: { userName: 'ann@larch.hk', password: 'Maple2026', prefix: '+852', loginType: 'E' },
    profileForm: { updateProfileForm: { optInoutFlag: true, dizorInterestFlag: true } },
    cardForm: { memberCardForm: { password: 'Maple2026' } },
    nextRoute: { routeName: 'UpgradeSuccess' },
  });
});
