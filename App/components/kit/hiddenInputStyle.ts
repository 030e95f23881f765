import { Platform } from 'react-native';

/**
 * Hides a text field that covers a visible copy of its text. On phones, a fully transparent field would get no touches,
 * screen reader focus or autofilled codes.
 */
export const hiddenInputStyle = { opacity: Platform.OS === 'web' ? 0 : 0.02 };
