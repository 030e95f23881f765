import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';
import { EventEmitter } from '@/utils/EventEmitter';

/**
 * Whether the account tab shows a dot. Screens emit `showNoti` when there is something new; the dot disappears once
 * everything has been read, or the member logs out.
 */
export function useAccountNotiDot() {
  const [isOn, setIsOn] = useState(false);
  const unread = useSelector(({ account }: RootState) => account.unreadCount);
  useEffect(() => {
    const show = () => setIsOn(true);
    EventEmitter.on('showNoti', show);
    return () => EventEmitter.off('showNoti', show);
  }, []);
  if (isOn && !unread) setIsOn(false);
  return isOn;
}
