import { Keyboard } from 'react-native';

/** Phones report with a delay (ms) that a field has lost focus, and only then what was typed into it. */
const WAIT = 50;

export const releaseSearchFocus = () => Keyboard.dismiss();
export function runAfterSearchFocusReleased(callback: () => void) {
  releaseSearchFocus();
  setTimeout(callback, WAIT);
}
