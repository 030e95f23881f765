import type { ComponentType } from 'react';
import { Platform, type PressableProps } from 'react-native';
import { Pressable } from 'react-native-gesture-handler';

/** All draggable views must be inside a `GestureRoot`. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';

/** For use inside draggable views, where React Native's own touchables get no touches on Android. */
export const DraggedPressable = Platform.OS === 'android' ? (Pressable as ComponentType<PressableProps>) : undefined;
