import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';
import { onBackKey } from '@/platform/backKey';

/**
 * While the caller is shown, the back key closes it and nothing else. If another screen covers it, that screen gets the
 * key.
 */
export function useCloseOnBack(close: () => void) {
  const screen = useContext(NavigationContext);
  const closeNow = useEffectEvent(() => {
    if (screen?.isFocused() === false) return false;
    close();
    return true;
  });
  useEffect(() => onBackKey(() => closeNow()), []);
}
