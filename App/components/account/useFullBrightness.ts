import { useEffect } from 'react';
import { ScreenBrightness } from '@/platform/screenBrightness';

const FULL_BRIGHTNESS = 1;
const noop = () => undefined;

/** Sets the screen to full brightness while the component is mounted, for the scanner at a till. */
export function useFullBrightness() {
  useEffect(() => {
    let isOpen = true;
    let pendingBrightness: Promise<void> | undefined;
    ScreenBrightness.getBrightness()
      .then(() => {
        if (isOpen) pendingBrightness = ScreenBrightness.setBrightness(FULL_BRIGHTNESS);
        return pendingBrightness;
      })
      .catch(noop);
    return () => {
      isOpen = false;
      // Raising the brightness may still be under way, and would undo the reset.
      if (pendingBrightness) void pendingBrightness.then(ScreenBrightness.resetBrightness).catch(noop);
    };
  }, []);
}
