import { act, fireEvent, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import '@/components/popups';
import { NavigationService } from '@/navigation/NavigationService';
import { UserApi } from '@/services/account/UserApi';
import { VopApi, type VopOtpToken } from '@/services/bank-offers/VopApi';
import { setErrorMessageList } from '@/services/http/errorMessages';
// Imported here, because sagas that load lazily would only start after a test has ended.
import '@/store/bank-offers/sagas';
import { browserBack } from '../../../tests/browserBack';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { Screens } from '../../../tests/Screens';
import VOPFailUnfilled from './VOPFailUnfilled';
import VOPLinkCardLoading from './VOPLinkCardLoading';
import VOPSMSVerification from './VOPSMSVerification';

const request = vi.spyOn(VopApi, 'requestVopOTP');
const check = vi.spyOn(VopApi, 'checkVopOTP');
vi.spyOn(VopApi, 'checkCustomerGroups').mockResolvedValue({});
vi.spyOn(UserApi, 'getProfile').mockResolvedValue({ data: {}, errorCode: 200, success: true });

const refusal = (msgCode: string) => ({ message: '', code: 400, data: { errors: [{ msgCode }] } });
const NOT_YET = refusal('K7X1048');

setErrorMessageList(
  Object.entries({
    VOP_OTP_INPUT_ERROR: 'Six digits, please',
    VOP_LINK_CARD_AUTH_FAIL_MSG: 'Not linked',
    E1: 'Wrong code',
  }).map(([messageCode, message]) => ({ messageCode, message, category: 'HYBRIS' })),
);

beforeEach(() => {
  request.mockReset().mockResolvedValue({ token: 'first' });
  check.mockReset();
});
async function open() {
  renderUnderOverlays(
    <Screens
      of={{
        VOPLinkCardLoading,
        VOPSMSVerification,
        VOPFailUnfilled,
        VOPEnrolSuccess: () => 'linked',
        VOPEnrolCard: () => 'network',
        VOPPromotionDetail: () => 'promotion',
      }}
    />,
  );
  await advanceTime(100);
}
async function press(name: string) {
  fireEvent.click(screen.getByRole('button', { name }));
  await advanceTime(1000);
}
async function leave() {
  browserBack();
  await advanceTime(1500);
}

it('retries the code request while the network is not ready, until the shopper leaves', async () => {
  request.mockRejectedValue(NOT_YET);
  await open();
  await advanceTime(10_000);
  expect(request).toHaveBeenCalledTimes(2);
  await leave();
  await advanceTime(30_000);
  expect(request).toHaveBeenCalledTimes(2);
  expect(screen.getByText('network')).toBeVisible();
});

it('accepts the newest code, even if an earlier request is answered after the shopper has started again', async () => {
  let answerLate: (late: VopOtpToken) => void = () => {};
  request.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)));
  check.mockResolvedValue({ status: 'VERIFIED' });
  await open();
  await leave();
  request.mockResolvedValue({ token: 'newest' });
  act(() => NavigationService.push('VOPLinkCardLoading'));
  await advanceTime(100);
  await act(async () => answerLate({ token: 'given up' }));
  fireEvent.change(screen.getByRole('textbox'), { target: { value: '123456' } });
  await press('Send');
  expect(check.mock.calls).toEqual([[{ passphrase: '123456', token: 'newest' }]]);
});

it('shows why no code can be sent', async () => {
  request.mockRejectedValue(refusal('E1'));
  await open();
  expect(screen.getByText('Wrong code')).toBeVisible();
});

it.each([
  ['the right code', undefined, 'linked'],
  ['a wrong code', refusal('E1'), 'Wrong code'],
  ['a code that is sent too early', NOT_YET, 'Not linked'],
  ['no answer', { message: '' }, 'Not linked'],
])('submits a code once and then clears it: %s', async (_, failure, shown) => {
  if (failure) check.mockRejectedValue(failure);
  else check.mockResolvedValue({ status: 'VERIFIED' });
  await open();
  fireEvent.change(screen.getByRole('textbox'), { target: { value: '123456' } });
  const send = screen.getByText('Send');
  fireEvent.click(send);
  fireEvent.click(send);
  await advanceTime(500);
  expect(check.mock.calls).toEqual([[{ passphrase: '123456', token: 'first' }]]);
  expect(screen.getByText(shown)).toBeVisible();
  if (!failure) return;
  await press('OK');
  await press('Send');
  expect(screen.getByText('Six digits, please')).toBeVisible();
  expect(check).toHaveBeenCalledTimes(1);
  await press('OK');
});

it('requests another code after the delay, and stops retrying once the shopper leaves', async () => {
  await open();
  await advanceTime(92_000);
  request.mockRejectedValue(NOT_YET);
  await press('Send another code');
  expect(request).toHaveBeenCalledTimes(2);
  await leave();
  await advanceTime(30_000);
  expect(request).toHaveBeenCalledTimes(2);
  expect(screen.getByText('promotion')).toBeVisible();
});
