/*
 * Tests the page that asks for a mobile number and then for the code sent to it. The shared setup
 * renders the page among stub screens, enters a number and requests a code, so each case starts
 * with the code field open and one request already counted. The two API calls are spies, while the
 * order number comes from the real store. The helpers advance the time after each action, because
 * answers and overlays need it to settle.
 */
import { fireEvent, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import { CitiPointApi } from '@/services/bank-offers/CitiPointApi';
import { store } from '@/store';
import CitiPointActions from '@/store/bank-offers/pointsSlice';
import { advanceTime, renderUnderOverlays } from '../../../tests/overlays';
import { Screens } from '../../../tests/Screens';
import VerifyIdentity from './VerifyIdentity';

const request = vi.spyOn(CitiPointApi, 'citiGetOTP');
const verify = vi.spyOn(CitiPointApi, 'citiVerifyOTP');

const type = (name: string, value: string) =>
  fireEvent.change(screen.getByRole('textbox', { name }), { target: { value } });
const typeNumber = (mobile: string) => type('Mobile number', mobile);
/**
 * Typing is enough to submit a code, so there is no button to press here. Advancing by 0 ms lets
 * the mocked answer settle.
 */
const typeCode = async (code: string) => {
  type('The code from the message', code);
  await advanceTime(0);
};
async function send() {
  fireEvent.click(screen.getByText('Send the code'));
  await advanceTime(500);
}
async function close() {
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await advanceTime(1000);
}

beforeEach(async () => {
  request.mockReset().mockResolvedValue({ status: 'SENT' });
  verify.mockReset();
  // This order number comes back as `orderCode` in the requests checked below.
  store.dispatch(CitiPointActions.setCitiOrderInfo({ orderNumber: '7' }));
  renderUnderOverlays(
    <Screens
      of={{ CitiPointVerifyIdentity: VerifyIdentity, CitiPointVerifyFail: () => 'failed', PointRedeem: () => 'points' }}
      params={{}}
    />,
  );
  typeNumber('51234567');
  await send();
});

// The first number, 51234567, is shown as XXXX4567. Reopening its sheet keeps the typed 12 and the
// request count of 1. The second number is sent as 61234568, without its country code and spaces,
// and starts with an empty code field.
it('sends no second code to the same number during the delay, but sends one to another number', async () => {
  await typeCode('12');
  await close();
  await send();
  // `getBy` queries throw when nothing matches, so both elements must exist before the length is
  // even compared.
  expect([screen.getByText('XXXX4567'), screen.getByDisplayValue('12')]).toHaveLength(2);
  expect(request).toHaveBeenCalledTimes(1);
  await close();
  typeNumber('+852 6123 4568');
  await send();
  expect([screen.getByText('XXXX4568'), screen.queryByDisplayValue('12')]).toEqual([expect.anything(), null]);
  expect(request).toHaveBeenLastCalledWith({ orderCode: '7', mobile: '61234568', mobileCountryCode: '852' });
});

it('ignores a late rejection of a code once the points page is open', async () => {
  const alert = vi.spyOn(Popup, 'Alert');
  // Replaced by the promise's own `reject` below, so that the test can choose when the first
  // answer fails.
  let refuse: (failure: object) => void = () => {};
  verify.mockReturnValueOnce(new Promise((_, reject) => (refuse = reject))).mockResolvedValue({ status: 'VERIFIED' });
  // The first code stays unanswered. Shortening it and completing it differently starts a second
  // check, which succeeds and opens the points page.
  await typeCode('123457');
  await typeCode('12345');
  await typeCode('123456');
  expect(screen.getByText('points')).toBeVisible();
  refuse({ message: '', code: 'E115017' });
  await advanceTime(0);
  expect(alert).not.toHaveBeenCalled();
});

/**
 * One of two error formats: the code is nested in a list here, but is the top-level `code` in the
 * other.
 */
const listed = (msgCode: string) => ({ message: '', code: 400, data: { errors: [{ msgCode }] } });
it.each([
  ['the right code', undefined, 'points'],
  ['a wrong code', listed('E1190330'), /^This is not the code we sent/],
  ['one wrong code too many', listed('E1190229'), 'failed'],
  ['one wrong code too many, in the other error format', { message: '', code: 'E1190229' }, 'failed'],
  ['no answer', { message: '' }, 'Something went wrong. Please try again.'],
])('opens the points page only after the right code: %s', async (_, refusal, shown) => {
  if (refusal) verify.mockRejectedValue(refusal);
  else verify.mockResolvedValue({ status: 'VERIFIED' });
  // The prefix contains digits too, yet the expected code is just the last six.
  await typeCode('Your code: 68E4-123456');
  expect(verify).toHaveBeenCalledWith({ orderCode: '7', otpCode: '123456' });
  expect(screen.getByText(shown)).toBeVisible();
  expect(screen.queryByText('points') === null).toBe(refusal !== undefined);
});
