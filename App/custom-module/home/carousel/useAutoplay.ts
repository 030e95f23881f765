import { useContext, useEffect, useEffectEvent } from 'react';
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
    const timer = setTimeout(() => turnOn(), SLIDE_DURATION);
    return () => clearTimeout(timer);
  }, [isRunning, index]);
}
