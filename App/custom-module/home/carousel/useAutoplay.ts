import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';
import { useReducedMotion } from 'react-native-reanimated';
import { InViewContext } from '@/components/home/InViewContext';

/** Long enough (ms) to read a headline. */
const SLIDE_DURATION = 5000;

/** Calls `showNext` after a pause, while the carousel is visible and the device does not ask for reduced motion. */
export function useAutoplay(isOn: boolean, index: number, showNext: () => void) {
  const isInView = useContext(InViewContext);
  const wantsRest = useReducedMotion();
  const isRunning = isOn && isInView && !wantsRest;
  const screen = useContext(NavigationContext);
  const turnOn = useEffectEvent(() => {
    // Browsers run timers in hidden tabs too, and the home page learns late that another screen covers it. Each turn
    // would count as a view of an advertisement.
    if (AppState.currentState !== 'background' && screen?.isFocused() !== false) showNext();
  });
  useEffect(() => {
    if (!isRunning) return undefined;
    const timer = setInterval(() => turnOn(), SLIDE_DURATION);
    return () => clearInterval(timer);
  }, [isRunning, index]);
}
