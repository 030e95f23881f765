import { Platform } from 'react-native';

/** Whether a row scrolls sideways. In browsers, a finger on a row that is switched off could not scroll the page either. */
export const scrollsSideways = (hasMore: boolean) => Platform.OS === 'web' || hasMore;
