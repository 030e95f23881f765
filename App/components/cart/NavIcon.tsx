import type { PropsWithChildren } from 'react';
import { createAnimatedStyles, AnimatedView, useReducedMotion } from '@/platform/motion';
import { useAddedCount } from './useAddedCount';

/** Angles in degrees, one every 5 ms. */
const SHAKE = [12, 10, 5, 0, -5, -10, -12, -10, -5, 0, 5, 10, 5, 0, -5, -10, -5, 0, 5, 3, 0, -3, -5, -3, 0];

/** Shakes the cart icon when a product arrives. */
export function NavIcon({ focused, children }: PropsWithChildren<{ focused: boolean }>) {
  const arrivals = useAddedCount(!focused);
  const isCalm = useReducedMotion();
  return (
    // An arrival can replace parts of the icon, which would cancel a tap in progress. So the button below takes all taps.
    <AnimatedView pointerEvents="none" style={arrivals > 0 && !isCalm && shaking[arrivals % 2 ? 'first' : 'next']}>
      {children}
    </AnimatedView>
  );
}

const shake = (turn: 0 | 360) => ({
  animationName: Object.fromEntries(
    [0, ...SHAKE].map((angle, step) => [
      `${(step / SHAKE.length) * 100}%`,
      { transform: [{ rotate: `${turn + angle}deg` }] },
    ]),
  ),
  animationDuration: SHAKE.length * 5,
  animationTimingFunction: 'linear' as const,
});
/**
 * An animation starts again only if it changes, so every other one is a full turn ahead, which looks the same. Remounting
 * the icon instead would make its image flicker.
 */
const shaking = createAnimatedStyles({ first: shake(0), next: shake(360) });
