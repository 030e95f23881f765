import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import { store } from '@/store';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { TestProviders } from '../../../../tests/TestProviders';
import { OtpVerifiedForm } from './OtpVerifiedForm';

const codes = vi.hoisted(() => ({ requested: 0 }));
vi.mock('@/forms/codes/useOneTimeCode', () => ({
  useOneTimeCode: () => ({ requestCode: async () => ({ token: `proof ${++codes.requested}` }) }),
}));
const shop = openSandbox();

const profile = {
  titleCode: 'ms',
  firstName: 'Amy',
  lastName: 'Ho',
  defaultAddress: { email: 'amy@larchmart.example' },
  mobileNumberCountryCode: '+852',
  mobileNumber: '51234567',
};

it('requests a code once the terms are accepted, and a new one after a refusal or for a changed recipient', async () => {
  const alert = vi.spyOn(Popup, 'Alert').mockReturnValue(undefined);
  const refusal = (msgCode: string) => ({ message: '', data: { errors: [{ msgCode }] } });
  const failures = [{ message: 'no answer' }, refusal('EXPIRED'), refusal('PASSWORD_USED_BEFORE')];
  const sent: unknown[] = [];
  const Renewal = () => (
    <OtpVerifiedForm
      title="Renew"
      formId="upgradeMemberCardForm_m"
      defaultValues={profile}
      buttonText="Next"
      receiverOf={() => ({ action: 'MEMBER_UPGRADE', type: 'EMAIL', field: 'email' })}
      check={async () => undefined}
      send={async (_form, _step, { token }) => {
        sent.push(token);
        const failure = failures.shift();
        if (failure) throw failure;
        return undefined;
      }}
    />
  );
  render(<Screens of={{ Renewal }} />, {
    wrapper: ({ children }) => <TestProviders store={store}>{children}</TestProviders>,
  });
  const next = await screen.findByRole('button', { name: 'Next' });
  // The mobile number is checked against the list of country codes.
  await act(() => shop.rest());
  const type = (name: string, value: string) => fireEvent.change(screen.getByLabelText(name), { target: { value } });
  const submit = async () => {
    const count = sent.length;
    fireEvent.click(next);
    await waitFor(() => expect(sent).toHaveLength(count + 1));
  };
  type('New password', 'Willow2026');
  fireEvent.click(next);
  await waitFor(() => expect(alert).toHaveBeenCalledOnce());
  fireEvent.click(screen.getByRole('checkbox', { name: /I accept/ }));
  await submit();
  await submit();
  await submit();
  type('New password', 'Poplar2026');
  await submit();
  type('E-mail address', 'amy.ho@larchmart.example');
  await submit();
  expect(sent).toEqual(['proof 1', 'proof 1', 'proof 2', 'proof 2', 'proof 3']);
});
