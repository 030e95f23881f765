import { TextInput, type HostInstance } from 'react-native';
import { bringIntoView, type ScrollableElement } from './bringIntoView';

/** Nothing to do on phones: their screen readers leave hidden content automatically. */
export const setInert: (view: HostInstance, isInert: boolean) => void = () => {};
export const revealFocus: () => void = () => {};
export const makeInert: (view: HostInstance) => () => void = () => () => {};
export const moveFocusToLastButton: (view: HostInstance) => void = () => {};
export const focusTemporarily: (view: HostInstance) => () => void = () => () => {};
export const moveFocusToReplacement: (view: HostInstance) => () => void = () => () => {};
export const rememberFocus: (view: HostInstance) => () => void = () => () => {};
export const keepInPlace: (view: HostInstance) => void = () => {};
export const resetScrollOnBlur: (view: HostInstance) => void = () => {};

/** With `scrolls`, the page at least scrolls to the view, such as a list that still has to be chosen from. */
export function focusFirst(view: HostInstance, scrolls = false) {
  if (scrolls) bringIntoView(view as unknown as ScrollableElement);
}

/** Whether a text field has the focus. React Native 0.86 still returns one that was removed while it was focused. */
export const isTyping = () => TextInput.State.currentlyFocusedInput()?.isConnected ?? false;
