import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect } from 'react';
import { Platform } from 'react-native';
import type { RouteParams } from '@/navigation/params';

/**
 * Runs an effect once: when the screen is next opened or returned to, and its animation has ended. A new effect waits
 * for the next visit, so memoize it with `useCallback`.
 */
export function useNavigateTransitionEndEffect(effect: () => void) {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  useEffect(() => {
    const run = () => {
      stop();
      effect();
    };
    // Screens are not animated in a browser, so there is no `transitionEnd` event.
    const stop =
      Platform.OS === 'web'
        ? navigation.addListener('focus', run)
        : navigation.addListener('transitionEnd', ({ data }) => !data.closing && run());
    return stop;
  }, [navigation, effect]);
}
