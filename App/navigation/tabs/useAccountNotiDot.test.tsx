import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import AccountActions from '@/store/account/slice';
import BaseActions from '@/store/base/slice';
import { EventEmitter } from '@/utils/EventEmitter';
import { App, store } from '../../../tests/app';
import { useAccountNotiDot } from './useAccountNotiDot';

it('shows the dot until everything has been read or the member logs out', () => {
  const { result } = renderHook(useAccountNotiDot, { wrapper: App });
  const unread = (count: number) => {
    act(() => void store.dispatch(AccountActions.getUserUnreadCountSuccess(count)));
    return result.current;
  };
  expect(unread(3)).toBe(false);
  act(() => EventEmitter.emit('showNoti'));
  expect([result.current, unread(1), unread(0), unread(2)]).toEqual([true, true, false, false]);

  act(() => EventEmitter.emit('showNoti'));
  expect(result.current).toBe(true);
  act(() => void store.dispatch(BaseActions.memberLeft()));
  expect(result.current).toBe(false);
});
