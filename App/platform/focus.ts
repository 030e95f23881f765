import { TextInput, type View, type ViewStyle } from 'react-native';

/** On phones a screen reader leaves by itself what is hidden from it. */
export const coverForKeyboard: (view: View) => () => void = () => () => {};
export const focusFirst: (view: View, scrolls?: boolean) => void = () => {};
export const focusLast: (view: View) => void = () => {};
export const visitWithKeyboard: (view: View) => () => void = () => () => {};
export const rememberFocus: (view: View) => () => void = () => () => {};
export const aboveFoot: ViewStyle = {};
export const betweenBars: ViewStyle = {};

/** Whether somebody is filling in a field. */
export const isTyping = () => TextInput.State.currentlyFocusedInput() !== null;
