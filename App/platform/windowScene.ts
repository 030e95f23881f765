import { Dimensions, Platform } from 'react-native';

/** Whether the window fills the screen, asked where it may not: an iPad can show the app in a part of its screen. */
export const askFullScreen =
  Platform.OS === 'ios'
    ? async () => {
        const [window, screen] = [Dimensions.get('window'), Dimensions.get('screen')];
        return window.width >= screen.width && window.height >= screen.height;
      }
    : undefined;
