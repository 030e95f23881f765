import { useEffect, useEffectEvent } from 'react';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Loading } from '@/components/loading/Loading';
import { onBackKey } from '@/platform/backKey';

/**
 * The back key does what the page's own way out does. Each page of a flow takes the place of the one before, which is
 * over: so nothing leads back to it, neither here nor in a browser's history.
 */
export function useWayOut(leave: () => void) {
  const navigation = useAppNavigation();
  const leaveNow = useEffectEvent(leave);
  useEffect(() => {
    navigation.setOptions({ gestureEnabled: false });
    return onBackKey(() => {
      if (!navigation.isFocused()) return false;
      // A browser has to call its own step off first. Nobody leaves while it is open whether something is paid.
      if (!Loading.isPinned()) setTimeout(() => leaveNow());
      return true;
    });
  }, [navigation]);
}
