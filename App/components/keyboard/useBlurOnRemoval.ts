import { useEffectEvent, useLayoutEffect } from 'react';
import { Keyboard, Platform } from 'react-native';

/**
 * React Native 0.86 does not blur a text field that is removed. On Android, the next one would then take the focus, and
 * the keyboard would stay open.
 */
export function useBlurOnRemoval(isFocused: () => boolean | undefined) {
  const leave = useEffectEvent(() => {
    if (Platform.OS === 'android' && isFocused()) Keyboard.dismiss();
  });
  useLayoutEffect(() => () => leave(), []);
}
