import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect, type DependencyList } from 'react';
import { Platform } from 'react-native';
import type { RouteParams } from '@/navigation/params';

/** Runs an effect once when the screen has come in, and once more whenever it comes in after a change of `deps`. */
export function useNavigateTransitionEndEffect(effect: () => void, deps: DependencyList) {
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
    // The caller says what the effect depends on.
  }, [navigation, ...deps]); // oxlint-disable-line react-hooks/exhaustive-deps -- a list that is handed on
}
