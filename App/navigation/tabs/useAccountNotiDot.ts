import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import type { RootState } from '@/store/reducers';
import { EventEmitter } from '@/utils/EventEmitter';

/**
 * Whether the account tab shows a dot. Screens emit `showNoti` when there is something new; the dot disappears once
 * everything has been read, or the member logs out.
 */
export function useAccountNotiDot() {
  const unread = useSelector(({ account }: RootState) => account.unreadCount);
  // Screens that are rendered together with the tabs emit before the tabs listen.
  const [isOn, setIsOn] = useState(Boolean(unread));
  useEffect(() => {
    const showDot = () => setIsOn(true);
    EventEmitter.on('showNoti', showDot);
    return () => EventEmitter.off('showNoti', showDot);
  }, []);
  if (isOn && !unread) setIsOn(false);
  return isOn;
}
