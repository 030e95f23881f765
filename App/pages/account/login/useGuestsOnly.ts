import { useEffect, useRef } from 'react';
import { leaveLogin, type LoginReturn } from '@/store/account/leaveLogin';
import AppStore from '@/store/AppStore';

/**
 * Sends members who are already logged in to where a login would have led. A bookmark or the browser's forward button
 * can open these screens for them too, and a second login would mix two accounts.
 */
export function useGuestsOnly(back: LoginReturn) {
  const atFirst = useRef(back);
  useEffect(() => {
    if (AppStore.getState().base.isLogin) leaveLogin(atFirst.current);
  }, []);
}
