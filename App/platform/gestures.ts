import type { ComponentType } from 'react';
import { Platform, type PressableProps } from 'react-native';
import { Pressable } from 'react-native-gesture-handler';

/** Everything that can be dragged must lie in one. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';

/** For places that can be dragged, where Android gives its own touchables no touches. */
export const DraggedPressable = Platform.OS === 'android' ? (Pressable as ComponentType<PressableProps>) : undefined;
