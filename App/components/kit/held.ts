import { Platform, type ViewStyle } from 'react-native';

/** For what a finger drags: a browser would scroll the page instead, and take the touch away. */
export const held = Platform.OS === 'web' && ({ touchAction: 'none' } as ViewStyle);
