import { createAnimatedStyles } from '@/platform/motion';

/** Shows an example over the camera image for a moment, and then fades it out. */
export const fadeOutStyles = createAnimatedStyles({
  example: {
    animationName: { from: { opacity: 1 }, to: { opacity: 0 } },
    animationDelay: 1500,
    animationDuration: 2500,
    animationFillMode: 'forwards',
  },
});
