import { beforeEach, expect, it, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import { openSandbox } from '../../../tests/sandbox';
import { CHAN, startSession } from '../../../tests/session';
import { logIn } from './logIn';

const shop = openSandbox();
const alert = vi.spyOn(Popup, 'Alert').mockReturnValue({ show: () => {}, hidden: () => {} });
let session: ReturnType<typeof startSession>;
beforeEach(() => {
  session = startSession(shop);
  alert.mockClear();
});

it('makes a member of the shopper, also when the rest of the account is late', async () => {
  shop.failure = 'status=500&path=/carts';
  expect(await logIn({ ...CHAN, isSave: true })).toBe(true);
  expect(session.base()).toMatchObject({ isLogin: true, session: { isSave: true } });
  expect([alert.mock.calls.length, session.overlay.isOpen]).toEqual([0, false]);
});

it.each([
  ['the wrong password', 'guess', '', /do not belong together/],
  ['no answer', CHAN.password, 'lost=1', /Something went wrong/],
  ['no profile', CHAN.password, 'status=500&path=/users/current', /Something went wrong/],
])('leaves a guest a guest with %s, and says why', async (_, password, failure, reason) => {
  shop.failure = failure;
  expect(await logIn({ ...CHAN, password, isSave: true })).toBe(false);
  expect(alert).toHaveBeenCalledWith(expect.objectContaining({ content: expect.stringMatching(reason) }));
  await vi.waitFor(() => expect(session.base().tokens?.refresh_token).toBeUndefined());
  expect([Boolean(session.base().isLogin), session.overlay.isOpen]).toEqual([false, false]);
});

it('lets nobody in whose membership is not complete', async () => {
  expect(await logIn({ username: 'wong.mei.ling@larchmart.example', password: CHAN.password, isSave: true })).toBe(
    false,
  );
  expect(alert).toHaveBeenCalledWith(expect.objectContaining({ content: expect.stringMatching(/still needs a step/) }));
  expect(session.base().tokens).toBeUndefined();
});
