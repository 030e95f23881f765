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
    // A tap that is under way when the icon is drawn anew would be lost on it: the button beneath takes them all.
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
