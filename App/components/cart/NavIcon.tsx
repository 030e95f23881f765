import type { PropsWithChildren } from 'react';
import { createMotions, MovingView, useReducedMotion } from '@/platform/motion';
import { useArrivals } from './useArrivals';

/** In degrees, 5 ms apart. */
const SHAKE = [12, 10, 5, 0, -5, -10, -12, -10, -5, 0, 5, 10, 5, 0, -5, -10, -5, 0, 5, 3, 0, -3, -5, -3, 0];

/** Shakes the cart's icon when a product arrives in it. */
export function NavIcon({ focused, children }: PropsWithChildren<{ focused: boolean }>) {
  const arrivals = useArrivals(!focused);
  const isCalm = useReducedMotion();
  return (
    // The icon would lose a tap that is in progress while it is redrawn, so the button beneath takes all taps.
    <MovingView key={arrivals} pointerEvents="none" style={arrivals > 0 && !isCalm && shaking.cart}>
      {children}
    </MovingView>
  );
}

const shaking = createMotions({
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
