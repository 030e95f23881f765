import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { onBackKey } from '@/platform/backKey';

/** Makes `leave` the only way out of a screen: the back key calls it, and the swipe back is disabled. */
export function useOverrideBack(leave: () => void) {
  const navigation = useNavigation();
  const leaveNow = useEffectEvent(leave);
  useEffect(() => {
    navigation.setOptions({ gestureEnabled: false });
    return onBackKey((isEscape) => {
      if (!navigation.isFocused()) return false;
      // Browsers first have to undo their own back navigation. Forward counts as Escape, and must not reopen a payment.
      if (!isEscape) setTimeout(() => leaveNow());
      return true;
    });
  }, [navigation]);
}
