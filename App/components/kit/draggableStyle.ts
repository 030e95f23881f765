import { Platform, type ViewStyle } from 'react-native';

/** For draggable elements: otherwise, browsers scroll the page and take over the touch. */
export const draggableStyle = Platform.OS === 'web' && ({ touchAction: 'none' } as ViewStyle);
