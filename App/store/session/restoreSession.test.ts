import { expect, it, vi } from 'vitest';
import { cookieJar } from '@/platform/cookies';
import { otherTabs } from '@/platform/otherTabs';
import { DeviceStore } from '@/platform/storage';
import { setToken, token } from '@/services/http/settings';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { MemberStore } from '@/utils/MemberStore';
import { restoreSession } from './restoreSession';

const place = (selectedDistrict: string) => JSON.stringify({ deliveryMode: { type: 'HOME' }, selectedDistrict });

it.each([
  ['wanted to stay logged in', true, 'refresh', true],
  ['did not want to stay logged in', false, 'refresh', false],
  ['did not want to stay logged in, but still has the shop open', false, 'refresh', true, true],
  ['was interrupted while logging in', true, undefined, false],
])(
  'restores a member who %s, and their delivery place: %s',
  async (_, isSave, refresh_token, isBack, isOpen = false) => {
    vi.spyOn(otherTabs, 'isSameVisit').mockResolvedValue(isOpen);
    await MemberStore.setItem('memberPlace', place('EAST'));
    await DeviceStore.setItem('guestPlace', place('SOUTH'));
    store.dispatch(BaseActions.updateSession({ isSave, lang: 'EN' }));
    store.dispatch(BaseActions.setProfileInfo({ uid: 'somebody' }));
    store.dispatch(BaseActions.setTokens({ access_token: 'access', refresh_token }));
    store.dispatch(BaseActions.setMemberPointBalance({}));
    await restoreSession();
    const { base, cart } = store.getState();
    expect([base.isLogin, Boolean(base.tokens), Boolean(base.profileInfo?.uid)]).toEqual([isBack, isBack, isBack]);
    expect([Boolean(base.memberPointBalance), cart.currentCart.selectedDistrict]).toEqual([
      isBack,
      isBack ? 'EAST' : 'SOUTH',
    ]);
    await vi.waitFor(async () => expect(Boolean(await DeviceStore.getItem('memberPlace'))).toBe(isBack));
  },
);

it('removes the cookies and the old tokens of a login that ended with the last visit', async () => {
  const forgetPages = vi.spyOn(cookieJar, 'clear');
  // Left by an older version of the app.
  setToken({ xToken: 'secret' });
  delete token.xToken;
  for (const isSave of [false, true]) {
    store.dispatch(BaseActions.updateSession({ isSave, lang: 'EN' }));
    store.dispatch(BaseActions.setProfileInfo({ uid: 'somebody' }));
    store.dispatch(BaseActions.setTokens({ access_token: 'access', refresh_token: 'refresh' }));
    await restoreSession();
  }
  expect([forgetPages.mock.calls.length, token.xToken]).toEqual([1, undefined]);
});
