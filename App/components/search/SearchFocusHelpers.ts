import { Keyboard } from 'react-native';

/** How long (ms) phones take to report that a field has lost focus. What was typed is only passed on then. */
const WAIT = 50;

export const releaseSearchFocus = () => Keyboard.dismiss();
export function runAfterSearchFocusReleased(callback: () => void) {
  releaseSearchFocus();
  setTimeout(callback, WAIT);
}
