import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Popup } from '@/components/popup/Popup';
import { openSandbox } from '../../../tests/sandbox';
import { CHAN, startSession } from '../../../tests/session';
import { logIn, ssoLogin } from './LoginUtils';
import AccountActions from './slice';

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

describe('a link of the loyalty programme', () => {
  const [CHAN_NUMBER, LEE_NUMBER] = ['7001000001', '7001000002'];
  const confirm = vi.spyOn(Popup, 'Confirm').mockReturnValue(undefined);
  const dispatched = () => session.actions.map(({ type }) => type);
  const follow = (memberNumber: string) => {
    session.store.dispatch(AccountActions.setIsSsoLoginInProgress(true));
    session.store.dispatch(AccountActions.setAccountInitFinished());
    session.actions.length = 0;
    return ssoLogin('link', memberNumber);
  };
  const state = () => [
    session.base().profileInfo?.loyaltyInformation?.memberNumber,
    session.store.getState().account.isSsoLoginInProgress,
  ];

  it('logs a guest in', async () => {
    await follow(CHAN_NUMBER);
    expect(state()).toEqual([CHAN_NUMBER, false]);
  });

  it('that is no longer good leads nowhere, and leaves the guest a cart', async () => {
    await expect(follow('7009999999')).rejects.toThrow();
    expect(alert).toHaveBeenCalledWith(expect.objectContaining({ content: expect.stringMatching(/can no longer/) }));
    expect([...state(), dispatched().includes('GET_LATEST_CART')]).toEqual([undefined, false, true]);
  });

  it('only looks for the cart of a member who is logged in already', async () => {
    await logIn({ ...CHAN, isSave: true });
    await follow(CHAN_NUMBER);
    expect([...state(), session.sent('/oauth/token').length]).toEqual([CHAN_NUMBER, false, 1]);
    expect(dispatched()).toContain('INIT_CURRENT_USER_CART');
  });

  it('asks another member first', async () => {
    await logIn({ ...CHAN, isSave: true });
    const followed = vi.fn();
    void follow(LEE_NUMBER).then(followed);
    const { onOk, onCancel } = confirm.mock.lastCall?.[0] ?? {};
    onCancel?.(() => {});
    expect(state()).toEqual([CHAN_NUMBER, false]);
    onOk?.(() => {});
    await vi.waitFor(() => expect(state()).toEqual([LEE_NUMBER, false]));
    await vi.waitFor(() => expect(followed).toHaveBeenCalled());
  });
});
