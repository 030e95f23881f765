import { useEffect, useRef } from 'react';
import { leaveLogin, type LoginReturn } from '@/store/account/leaveLogin';
import AppStore from '@/store/AppStore';

/**
 * Takes members on to where a login would have led. A browser's bookmark or its way forward opens these screens for them
 * too, and another account would come into the midst of theirs.
 */
export function useGuestsOnly(back: LoginReturn) {
  const atFirst = useRef(back);
  useEffect(() => {
    if (AppStore.getState().base.isLogin) leaveLogin(atFirst.current);
  }, []);
}
