import { useLayoutEffect } from 'react';
import { Keyboard, Platform } from 'react-native';

/**
 * Closes the page's keyboard when a sheet opens over it, as browsers do automatically. Otherwise it would take up the
 * sheet's space, and the first tap on the sheet's list would only close the keyboard.
 */
export function useClosedKeyboard(isOpen = false) {
  useLayoutEffect(() => {
    if (isOpen && Platform.OS !== 'web') Keyboard.dismiss();
  }, [isOpen]);
}
