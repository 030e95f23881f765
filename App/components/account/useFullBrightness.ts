import { useEffect, useState } from 'react';
import { ScreenBrightness } from '@/platform/screenBrightness';
import { useAppStateListener } from '@/utils/resume/appState';

const FULL_BRIGHTNESS = 1;
const noop = () => undefined;

/**
 * Sets the screen to full brightness while the component is visible, for the scanner at a till. When the shopper leaves
 * the app, the brightness is reset: iPhones would keep it in other apps, but lose it when they are locked.
 */
export function useFullBrightness() {
  const [isAway, setAway] = useState(false);
  useAppStateListener((_, next) => setAway(next !== 'active'));
  useEffect(() => {
    if (isAway) return undefined;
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
  }, [isAway]);
}
