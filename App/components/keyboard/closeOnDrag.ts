import { Keyboard, Platform, type ScrollViewProps } from 'react-native';

/**
 * Closes the keyboard when a list is dragged. In browsers, `keyboardDismissMode` would also do so in the middle of a word,
 * when the list gets shorter.
 */
export const closeOnDrag: Pick<ScrollViewProps, 'keyboardDismissMode' | 'onTouchMove'> =
  Platform.OS === 'web' ? { onTouchMove: () => Keyboard.dismiss() } : { keyboardDismissMode: 'on-drag' };
