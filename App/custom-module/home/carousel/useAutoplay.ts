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
  const turnOn = useEffectEvent(showNext);
  useEffect(() => {
    if (!isRunning) return undefined;
    // Browsers run timers in hidden tabs too, where each turn would count as a view of an advertisement.
    const timer = setInterval(() => AppState.currentState !== 'background' && turnOn(), SLIDE_DURATION);
    return () => clearInterval(timer);
  }, [isRunning, index]);
}
