import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { onBackKey } from '@/platform/backKey';

/** A screen can be left in its own way only: the back key takes it too, and no swipe leads past it. */
export function useOnlyWayOut(leave: () => void) {
  const navigation = useNavigation();
  const leaveNow = useEffectEvent(leave);
  useEffect(() => {
    navigation.setOptions({ gestureEnabled: false });
    return onBackKey(() => {
      if (!navigation.isFocused()) return false;
      // A browser first has to undo its own step back.
      setTimeout(() => leaveNow());
      return true;
    });
  }, [navigation]);
}
