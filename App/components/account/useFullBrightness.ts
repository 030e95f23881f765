import { useEffect } from 'react';
import { ScreenBrightness } from '@/platform/screenBrightness';

const FULL = 1;
const ignore = () => undefined;

/** Sets the screen to full brightness while the component is mounted, for the scanner at a till. */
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
