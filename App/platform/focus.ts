import { TextInput, type HostInstance } from 'react-native';

/** On phones, a screen reader leaves hidden content automatically. */
export const makeInert: (view: HostInstance) => () => void = () => () => {};
export const focusFirst: (view: HostInstance, scrolls?: boolean) => void = () => {};
export const focusLast: (view: HostInstance) => void = () => {};
export const visitWithKeyboard: (view: HostInstance) => () => void = () => () => {};
export const passOnFocus: (view: HostInstance) => () => void = () => () => {};
export const rememberFocus: (view: HostInstance) => () => void = () => () => {};

/** Whether somebody is filling in a field. */
export const isTyping = () => TextInput.State.currentlyFocusedInput() !== null;
