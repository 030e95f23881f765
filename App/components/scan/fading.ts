import { createMotions } from '@/platform/motion';

/** An example is seen for a moment, and then gives way to what the camera sees. */
export const fading = createMotions({
  example: {
    animationName: { from: { opacity: 1 }, to: { opacity: 0 } },
    animationDelay: 1500,
    animationDuration: 2500,
    animationFillMode: 'forwards',
  },
});
