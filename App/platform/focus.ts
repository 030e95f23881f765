import { TextInput, type HostInstance } from 'react-native';

/** Nothing to do on phones: their screen readers leave hidden content automatically. */
export const setInert: (view: HostInstance, isInert: boolean) => void = () => {};
export const makeInert: (view: HostInstance) => () => void = () => () => {};
export const focusFirst: (view: HostInstance, scrolls?: boolean) => void = () => {};
export const moveFocusToLastButton: (view: HostInstance) => void = () => {};
export const focusTemporarily: (view: HostInstance) => () => void = () => () => {};
export const moveFocusToReplacement: (view: HostInstance) => () => void = () => () => {};
export const rememberFocus: (view: HostInstance) => () => void = () => () => {};

/** Whether a text field has the focus. */
export const isTyping = () => TextInput.State.currentlyFocusedInput() !== null;
