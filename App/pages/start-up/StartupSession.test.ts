import { expect, it, vi } from 'vitest';
import { DeviceStore } from '@/platform/storage';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { MemberStore } from '@/utils/MemberStore';
import { restoreSession } from './StartupSession';

it.each([true, false])('brings a member back only if they wanted to stay logged in: %s', async (isSave) => {
  await MemberStore.setItem('previousTimeSlot', 'noon');
  store.dispatch(BaseActions.updateSession({ isSave, lang: 'EN' }));
  store.dispatch(BaseActions.setProfileInfo({ uid: 'somebody' }));
  store.dispatch(BaseActions.setMemberPointBalance({}));
  await restoreSession();
  const { isLogin, profileInfo, memberPointBalance } = store.getState().base;
  expect({ isLogin, profileInfo, memberPointBalance }).toEqual(
    isSave
      ? { isLogin, profileInfo: { uid: 'somebody' }, memberPointBalance: {} }
      : { isLogin: false, profileInfo: {}, memberPointBalance: undefined },
  );
  expect(isLogin).toBe(isSave);
  await vi.waitFor(async () => expect(await DeviceStore.getItem('previousTimeSlot')).toBe(isSave ? 'noon' : null));
});
