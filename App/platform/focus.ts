import type { View, ViewStyle } from 'react-native';

/** On phones a screen reader leaves by itself what is hidden from it. */
export const coverForKeyboard: (view: View) => () => void = () => () => {};
export const focusFirst: (view: View) => void = () => {};
export const focusLast: (view: View) => void = () => {};
export const visitWithKeyboard: (view: View) => () => void = () => () => {};
export const rememberFocus: (view: View) => () => void = () => () => {};
export const aboveFoot: ViewStyle = {};
export const betweenBars: ViewStyle = {};
