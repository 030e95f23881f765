import { useEffect } from 'react';
import { ScreenBrightness } from '@/platform/screenBrightness';

const FULL = 1;
const ignore = () => undefined;

/** Lights the screen up for the scanner at a till, for as long as the component is there. */
export function useFullBrightness() {
  useEffect(() => {
    let isOpen = true;
    let raised: Promise<void> | undefined;
    ScreenBrightness.getBrightness()
      .then(() => {
        if (isOpen) raised = ScreenBrightness.setBrightness(FULL);
        return raised;
      })
      .catch(ignore);
    return () => {
      isOpen = false;
      // Raising the brightness may still be under way, and would undo the reset.
      if (raised) void raised.then(ScreenBrightness.resetBrightness).catch(ignore);
    };
  }, []);
}
