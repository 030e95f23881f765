import { Dimensions, Platform } from 'react-native';

/** Whether the window fills the screen: an iPad can show the app in only part of it. */
export const isWindowFullScreen =
  Platform.OS === 'ios'
    ? async () => {
        const window = Dimensions.get('window');
        const screen = Dimensions.get('screen');
        return window.width >= screen.width && window.height >= screen.height;
      }
    : undefined;
