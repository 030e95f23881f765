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
    const showDot = () => setIsOn(true);
    EventEmitter.on('showNoti', showDot);
    return () => EventEmitter.off('showNoti', showDot);
  }, []);
  if (isOn && !unread) setIsOn(false);
  return isOn;
}
