import { Platform } from 'react-native';

/**
 * For a view that shows only the beginning of a text. With `hidden`, phones measure no text as higher than the view, so
 * `onLayout` could not tell that there is more to read.
 */
export const foldedStyle = { overflow: Platform.OS === 'web' ? 'hidden' : 'scroll' } as const;
