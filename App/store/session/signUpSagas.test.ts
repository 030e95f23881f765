import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Loading } from '@/components/loading/Loading';
import { setToastView } from '@/components/toast/Toast';
import { NavigationService } from '@/navigation/NavigationService';
import { DeviceStore } from '@/platform/storage';
import { handOverSecrets } from '@/utils/account/handOverSecrets';
import { openSandbox } from '../../../tests/sandbox';
import { CHAN, logIn, startSession } from '../../../tests/session';
import BaseActions from '../base/slice';

vi.mock('@/utils/account/handOverSecrets');
const shop = openSandbox();
const navigate = vi.spyOn(NavigationService, 'navigate');
const replace = vi.spyOn(NavigationService, 'replace');
const toast = vi.fn();
setToastView({ show: toast, hide: vi.fn() });
let session: ReturnType<typeof startSession>;
beforeEach(() => {
  session = startSession(shop);
  vi.clearAllMocks();
});

describe('a sign-up', () => {
  const signUp = async (email: string) => {
    session.store.dispatch(BaseActions.signUp({ registerForm: { email, pwd: 'Larch2027' } }));
    await vi.waitFor(() => expect(session.base().signUpInputting).toBe(true));
  };

  it('opens the thank-you page, which logs the new member in', async () => {
    await signUp('new@larchmart.example');
    expect(session.base()).toMatchObject({ signUpStatus: 'signUpSuccess', isLogin: false });
    expect(replace.mock.calls).toEqual([['ThankYou']]);
    const credentials = { username: 'new@larchmart.example', password: 'Larch2027' };
    expect(handOverSecrets).toHaveBeenCalledWith('ThankYou', credentials);
    await logIn(session.store, credentials);
    expect(session.base().isLogin).toBe(true);
  });

  it('shows a refusal on its screen, and any other failure in a toast', async () => {
    await signUp(CHAN.username);
    expect(session.store.getState().notification.signUp).toMatchObject({ msg: expect.stringContaining('already') });
    expect([replace.mock.calls, toast.mock.calls]).toEqual([[], []]);
    shop.failure = 'status=500';
    session.store.dispatch(BaseActions.setSignUpInputting(false));
    await signUp('another@larchmart.example');
    expect(toast).toHaveBeenCalledWith(expect.stringContaining('500'), expect.objectContaining({ duration: 5000 }));
  });
});

describe('a loyalty card', () => {
  const link = async (password: string) => {
    session.store.dispatch(BaseActions.zoduderiLinkUpCfCard({ memberCardCode: '2960009000001', password }));
    expect(session.overlay.isOpen).toBe(true);
    await vi.waitFor(() => expect(session.overlay.isOpen).toBe(false));
  };
  beforeEach(async () => {
    await logIn(session.store);
    await vi.waitFor(() => expect(session.base().deviceToken).toBeDefined());
  });

  it('is linked to the member', async () => {
    await link(CHAN.password);
    expect(navigate).toHaveBeenCalledWith('UpgradeSuccess');
    expect(session.base().profileInfo?.loyaltyInformation?.cardNumber).toBe('2960009000001');
    // Who collects the next order.
    await vi.waitFor(() => expect(session.base().profileInfo?.defaultAddress?.firstName).toBe('Siu Man'));
  });

  it('that is refused shows an error, and keeps the member logged in', async () => {
    await link('mistyped');
    expect([session.base().isLogin, navigate.mock.calls]).toEqual([true, []]);
    expect(toast).toHaveBeenCalledWith(expect.stringContaining('password is incorrect'), expect.anything());
  });
});

it.each([
  [{ uid: 'new@larchmart.example' }, undefined, 'success'],
  [{ uid: CHAN.username }, undefined, 'failure'],
  [{ uid: CHAN.username }, { formId: 'a&b', curr: 'HKD' }, 'success'],
])('checks whether %o may register (query: %o), and hides the overlay', async (payload, query, expected) => {
  Loading.show(true, true);
  const outcome = await new Promise((resolve) => {
    const settle = (how: string) => () => resolve(how);
    session.store.dispatch(BaseActions.validateCashleafAccount(payload, settle('success'), settle('failure'), query));
  });
  expect(outcome).toBe(expected);
  await vi.waitFor(() => expect(session.overlay.isOpen).toBe(false));
  if (query) expect(new URL(shop.requests[0]?.url ?? '').searchParams.get('formId')).toBe('a&b');
});

it('counts unread chat messages, even if the answer arrives after the polling interval', async () => {
  await DeviceStore.setItem('OmniChat_uuid', 'phone');
  const cycles = () => session.actions.filter(({ type }) => type === 'GET_OMNI_CHAT_UNREAD_COUNT_SUCCESS');
  shop.failure = 'delay=60&path=/unread';
  session.store.dispatch(BaseActions.getOmniChatUnreadMessage(30));
  await vi.waitFor(() => expect(session.base().omniChatUnreadCount).toBe(1));
  expect(cycles()[0]).toMatchObject({ success: false });
  shop.failure = '';
  await vi.waitFor(() => expect(cycles()).toContainEqual(expect.objectContaining({ success: true })));
  // A newer poll replaces this one.
  session.store.dispatch(BaseActions.getOmniChatUnreadMessage(1e6));
});
