import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect } from 'react';
import { Platform } from 'react-native';
import type { RouteParams } from '@/navigation/params';

/** Runs an effect, given by `useCallback`, once the screen has come in; and again for each new effect. */
export function useNavigateTransitionEndEffect(effect: () => void) {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  useEffect(() => {
    const run = () => {
      stop();
      effect();
    };
    // Browsers move no screens, and so tell no end of it.
    const stop =
      Platform.OS === 'web'
        ? navigation.addListener('focus', run)
        : navigation.addListener('transitionEnd', ({ data }) => !data.closing && run());
    return stop;
  }, [navigation, effect]);
}
