import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { Popup, type PopupOptions } from '@/components/popup/Popup';
import { setToastView } from '@/components/toast/Toast';
import { K7_SCHEMA } from '@/config/schemas';
import { NavigationService } from '@/navigation/NavigationService';
import { Crashlytics } from '@/platform/sdk/crashlytics';
import { DeviceStore } from '@/platform/storage';
import { UserApi } from '@/services/account/UserApi';
import { decryptToken } from '@/utils/CryptoUtils';
import { openSandbox } from '../../../tests/sandbox';
import { LEE, logIn, startSession } from '../../../tests/session';
import AccountActions from '../account/slice';
import BaseActions from '../base/slice';
import { queueAdd } from '../cart/adding/addQueue';
import * as logoutSagas from './logoutSagas';

const shop = openSandbox();
const goHome = vi.spyOn(NavigationService, 'popToHomeTab');
const showThankYou = vi.spyOn(Popup, 'DeletedPopup');
const toast = vi.fn();
setToastView({ show: toast, hide: vi.fn() });

let session: ReturnType<typeof startSession>;
beforeEach(async () => {
  session = startSession(shop);
  await logIn(session.store);
  shop.requests.length = 0;
  vi.clearAllMocks();
});

const { logout, deleteAccount } = BaseActions;
const dispatchAndWait = async (action: { type: string }, timeout?: number) => {
  session.store.dispatch(action);
  expect(session.overlay.isOpen).toBe(true);
  await vi.waitFor(() => expect(session.overlay.isOpen).toBe(false), { timeout });
};
const useK7 = (isOn: boolean) =>
  session.store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { CEE_2126_ENABLE_K7_UPGRADE: isOn } }));
const isMember = () => [session.base().isLogin, session.base().profileInfo?.uid, session.base().tokens?.refresh_token];

describe('a logout', () => {
  it.each([
    [false, ''],
    [false, 'status=500&path=/logout'],
    [false, 'lost=1&path=/logout'],
    [true, ''],
    [true, 'status=500&path=/revoke'],
    [true, 'lost=1&path=/revoke'],
  ])('leaves a guest with a new cart, even if its request fails (newer server: %s, %s)', async (isK7, failure) => {
    await DeviceStore.setItem('previousTimeSlot', 'noon');
    const { guid, currentCart } = session.cart();
    useK7(isK7);
    shop.failure = failure;
    await dispatchAndWait(logout('device'));
    expect(isMember()).toEqual([false, undefined, undefined]);
    expect(session.cart().guid).toEqual(expect.any(String));
    expect(session.cart().guid).not.toBe(guid ?? currentCart?.guid);
    expect(await DeviceStore.getItem('previousTimeSlot')).toBeNull();
    expect(session.sent('/oauth/token')).toHaveLength(isK7 ? 0 : 1);
    expect(goHome).toHaveBeenCalledTimes(1);
  });

  it('opens the home page as soon as the member’s data is cleared, before the guest’s cart has loaded', async () => {
    const found: unknown[] = [];
    goHome.mockImplementationOnce(() => void found.push(isMember(), session.cart().guid));
    await dispatchAndWait(logout('device'));
    expect(found).toEqual([[false, undefined, undefined], undefined]);
  });

  it('first sends products that were just added, so that the member’s cart keeps them', async () => {
    queueAdd({ request: { itemCode: '301000', quantity: 2 }, context: {} });
    await dispatchAndWait(logout('device'));
    await logIn(session.store);
    expect(session.cart().currentCart.entries).toMatchObject([{ product: { code: '301000' }, quantity: 2 }]);
  });

  it('revokes the member’s tokens', async () => {
    const { access_token, access_token_iv } = session.base().tokens ?? {};
    const headers = { Authorization: `bearer ${decryptToken(access_token, access_token_iv)}` };
    const profileStatus = async () => (await shop.commerce.request(`${K7_SCHEMA}/users/current`, { headers })).status;
    expect(await profileStatus()).toBe(200);
    await dispatchAndWait(logout('device'));
    // On a slow machine, the logout finishes before the server has revoked them.
    await vi.waitFor(async () => expect(await profileStatus()).toBe(401));
  });

  it('waits neither for a slow server nor for crash reporting', async () => {
    const never = new Promise<never>(() => undefined);
    vi.spyOn(Crashlytics, 'setUserId').mockReturnValueOnce(never);
    vi.spyOn(UserApi, 'logout').mockReturnValueOnce(never);
    await dispatchAndWait(logout('device'), 5000);
    expect(isMember()).toEqual([false, undefined, undefined]);
  });

  it('that the server forces on a member keeps the screen, and sends no logout request', async () => {
    await dispatchAndWait(logout('tokenExpire'));
    expect(isMember()).toEqual([false, undefined, undefined]);
    expect([goHome.mock.calls, session.sent('/logout')]).toEqual([[], []]);
  });

  it("keeps the next member's cart if they log in before the guest's token has arrived", async () => {
    let arrive = () => {};
    vi.spyOn(UserApi, 'postGetOAuthToken').mockReturnValueOnce(
      new Promise((resolve) => (arrive = () => resolve({ access_token: 'guest' }))),
    );
    const done = session.run(logoutSagas.logout, { deviceId: 'tokenExpire' });
    await vi.waitFor(() => expect(session.base().isLogin).toBe(false));
    await logIn(session.store, LEE);
    const { code } = session.cart().currentCart;
    arrive();
    await done;
    expect(session.cart().currentCart).toMatchObject({ code, totalUnitCount: 8 });
  });

  it('that the server forces on a guest keeps the cart', async () => {
    await dispatchAndWait(logout('device'));
    const cart = session.cart();
    await session.run(logoutSagas.logout, { deviceId: 'tokenExpire' });
    expect(session.cart()).toEqual(cart);
  });

  it('for another member’s login waits for app start, keeps the screen, and can be repeated', async () => {
    const swap = () =>
      new Promise<void>((resolve, reject) => session.store.dispatch(BaseActions.watchSsoLogout(resolve, reject)));
    const done = swap();
    expect(session.overlay.isOpen).toBe(false);
    session.store.dispatch(AccountActions.setAccountInitFinished());
    session.store.dispatch(BaseActions.enableSsoLogout());
    await done;
    expect(isMember()).toEqual([false, undefined, undefined]);
    await logIn(session.store);
    await swap();
    expect([isMember()[0], goHome.mock.calls]).toEqual([false, []]);
  });
});

describe('an account', () => {
  const reason = { questionId: 'leaving', answerId: 'other', freeTextContent: 'Moving away' };
  const isGone = () =>
    logIn(session.store).then(
      () => false,
      () => true,
    );

  it('that is deleted shows a popup, and the home page when that is closed', async () => {
    await dispatchAndWait(deleteAccount(reason));
    expect(session.sent('/accountDelete')).toHaveLength(1);
    expect([showThankYou.mock.calls.length, goHome.mock.calls.length, isMember()[0]]).toEqual([1, 0, false]);
    const [{ onCancel }] = showThankYou.mock.calls[0] as [PopupOptions];
    const hidden = vi.fn();
    onCancel?.(hidden);
    expect([goHome.mock.calls.length, hidden.mock.calls.length]).toEqual([1, 1]);
    expect(await isGone()).toBe(true);
  });

  it.each([
    'status=200&code=E1&path=/users/current',
    'status=200&code=E1&path=/accountDelete',
    'status=500&path=/accountDelete',
    'lost=1',
  ])('that the server does not delete keeps the member logged in: %s', async (failure) => {
    const { tokens } = session.base();
    shop.failure = failure;
    await dispatchAndWait(deleteAccount(reason));
    shop.failure = '';
    expect([showThankYou.mock.calls, session.base().tokens, session.base().isLogin]).toEqual([[], tokens, true]);
    expect(toast).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/./), expect.anything());
    expect(await isGone()).toBe(false);
  });

  it('is looked up when the answer to its deletion is lost, to log the member out only if it is gone', async () => {
    for (const failure of ['lost=1', 'status=504']) {
      shop.failure = `${failure}&path=/users/current`;
      await dispatchAndWait(deleteAccount(reason));
      expect(toast).toHaveBeenLastCalledWith(expect.stringContaining('has not been deleted'), expect.anything());
      expect([showThankYou.mock.calls, session.base().isLogin]).toEqual([[], true]);
    }

    shop.failure = 'broken=page&path=/users/current';
    await dispatchAndWait(deleteAccount(reason));
    expect([showThankYou.mock.calls.length, session.base().isLogin]).toEqual([1, false]);
    expect(await isGone()).toBe(true);
  });

  it('is looked up again before the next attempt, if it was unclear whether it had been deleted', async () => {
    // A configuration that was loaded just before would not be requested again.
    const later = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 10_000);
    onTestFinished(() => later.mockRestore());
    shop.failure = 'broken=page&except=/accountDelete';
    await dispatchAndWait(deleteAccount(reason));
    expect(toast).toHaveBeenCalledWith(expect.stringContaining('do not yet know'), expect.anything());
    expect(session.base().isLogin).toBe(true);
    shop.failure = '';
    await dispatchAndWait(deleteAccount(reason));
    expect([showThankYou.mock.calls.length, session.base().isLogin]).toEqual([1, false]);
  });

  it('loads the reasons for its deletion, and has none if that fails', async () => {
    session.store.dispatch(BaseActions.getDeleteReasons());
    await vi.waitFor(() => expect(session.base().deleteReasons?.at(-1)?.type).toBe('FREE_TEXT'));
    shop.failure = 'status=500';
    session.store.dispatch(BaseActions.getDeleteReasons());
    await vi.waitFor(() => expect(session.base().deleteReasons).toBeNull());
  });
});
