import { useContext, useEffect, useEffectEvent } from 'react';
import { useReducedMotion } from 'react-native-reanimated';
import { InViewContext } from '@/components/home/InViewContext';

/** Long enough (ms) to read a headline. */
const PAUSE = 5000;

/** Calls `turn` after a pause, while the carousel is visible and the device does not ask for reduced motion. */
export function useAutoplay(isOn: boolean, place: number, turn: () => void) {
  const isInView = useContext(InViewContext);
  const wantsRest = useReducedMotion();
  const runs = isOn && isInView && !wantsRest;
  const turnOn = useEffectEvent(turn);
  useEffect(() => {
    if (!runs) return undefined;
    const timer = setTimeout(() => turnOn(), PAUSE);
    return () => clearTimeout(timer);
  }, [runs, place]);
}
