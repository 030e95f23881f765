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
    // Each arrival remounts the icon, which would cancel a tap in progress. So the button below takes all taps.
    <AnimatedView key={arrivals} pointerEvents="none" style={arrivals > 0 && !isCalm && shaking.cart}>
      {children}
    </AnimatedView>
  );
}

const shaking = createAnimatedStyles({
  cart: {
    animationName: Object.fromEntries(
      [0, ...SHAKE].map((angle, step) => [
        `${(step / SHAKE.length) * 100}%`,
        { transform: [{ rotate: `${angle}deg` }] },
      ]),
    ),
    animationDuration: SHAKE.length * 5,
    animationTimingFunction: 'linear',
  },
});
