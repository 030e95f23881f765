import { useEffect, useRef } from 'react';
import { continueAfterLogin, type LoginScreenParams } from '@/store/account/continueAfterLogin';
import AppStore from '@/store/AppStore';

/**
 * Sends members who are already logged in to where a login would have led. A bookmark or the browser's forward button
 * can open these screens for them too, and a second login would mix two accounts.
 */
export function useGuestsOnly(back: LoginScreenParams) {
  const initialBack = useRef(back);
  useEffect(() => {
    if (AppStore.getState().base.isLogin) continueAfterLogin(initialBack.current);
  }, []);
}
