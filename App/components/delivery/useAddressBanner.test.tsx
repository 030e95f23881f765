import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import { DeviceStore } from '@/platform/storage';
import { store } from '@/store';
import AccountActions from '@/store/account/slice';
import BaseActions from '@/store/base/slice';
import { useAddressBanner } from './useAddressBanner';

const KEY = 'AddressBookMessageBannerExpiryDate';
const switches = { SMART_ADDRESS_ENABLED: true, SMART_ADDRESS_ADDRESS_BOOK_BANNER_ENABLED: true };
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
const visit = () => renderHook(() => useAddressBanner('AddressBook'), { wrapper }).result;

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-02T20:00:00Z') });
  await DeviceStore.removeItem(KEY);
  store.dispatch(AccountActions.memberLeft());
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ ADDRESS: switches }));
  store.dispatch(BaseActions.setIsLogin(true));
  store.dispatch(AccountActions.setAddressList([{ id: 'home' }]));
});

it('asks members to review their addresses once in 90 days', async () => {
  const first = visit();
  await waitFor(() => expect(first.current.isShown).toBe(true));
  // In the shop's time zone, the next day has begun.
  expect(await DeviceStore.getItem(KEY)).toBe('2026-06-01 04:00:00');
  const second = visit();
  await act(async () => {});
  expect(second.current.isShown).toBe(false);
  vi.setSystemTime('2026-05-31T20:00:00Z');
  const late = visit();
  await waitFor(() => expect(late.current.isShown).toBe(true));
});

it('disappears when it is closed, and is not shown to members without an address', async () => {
  const banner = visit();
  await waitFor(() => expect(banner.current.isShown).toBe(true));
  act(() => banner.current.close());
  await waitFor(() => expect(banner.current.isShown).toBe(false));
  // The banner counts as new whenever the member returns to the app.
  await DeviceStore.removeItem(KEY);
  const again = visit();
  await waitFor(() => expect(again.current.isShown).toBe(true));
  await DeviceStore.removeItem(KEY);
  store.dispatch(AccountActions.setAddressList([]));
  visit();
  await act(async () => {});
  expect(await DeviceStore.getItem(KEY)).toBeNull();
});
