import { expect, it, vi } from 'vitest';
import { DeviceStore } from '@/platform/storage';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { MemberStore } from '@/utils/MemberStore';
import { restoreSession } from './StartupSession';

it.each([
  [true, { isLogin: true, profileInfo: { uid: 'somebody' }, memberPointBalance: {} }, 'noon'],
  [false, { isLogin: false, profileInfo: {}, memberPointBalance: undefined }, null],
])('brings a member back only if they wanted to stay logged in: %s', async (isSave, expected, timeSlot) => {
  await MemberStore.setItem('previousTimeSlot', 'noon');
  store.dispatch(BaseActions.updateSession({ isSave, lang: 'EN' }));
  store.dispatch(BaseActions.setProfileInfo({ uid: 'somebody' }));
  store.dispatch(BaseActions.setMemberPointBalance({}));
  await restoreSession();
  expect(store.getState().base).toMatchObject(expected);
  await vi.waitFor(async () => expect(await DeviceStore.getItem('previousTimeSlot')).toBe(timeSlot));
});
