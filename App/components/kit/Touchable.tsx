import type { ComponentType, ReactNode } from 'react';
import { Platform, Pressable, View } from 'react-native';
import type { GestureResponderEvent, PressableProps, StyleProp, ViewStyle } from 'react-native';

const isWeb = Platform.OS === 'web';

/** The least width and height that a finger hits reliably. */
export const MIN_TOUCH_TARGET = 44;

export interface TouchableProps extends Omit<PressableProps, 'style' | 'children' | 'hitSlop'> {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Opacity while pressed; 1 gives no sign. */
  pressedOpacity?: number;
  /** The shorter side of what is drawn, where that is too small for a finger: the target then reaches beyond it. */
  drawn?: number;
  /** How far the target extends beyond what is drawn, if `drawn` is not given. */
  hitSlop?: number;
  /** What takes the touches. */
  surface?: ComponentType<PressableProps>;
}

/** In a browser a choice is made with the space bar; react-native-web gives that key to buttons only. */
const spaceBar = ({ role = 'button', disabled, onPress }: TouchableProps): object => ({
  onKeyDown(event: KeyboardEvent & GestureResponderEvent) {
    if (event.key !== ' ' || disabled || !['checkbox', 'radio', 'switch', 'tab'].includes(role)) return;
    event.preventDefault();
    if (!event.repeat) onPress?.(event);
  },
});

/** What the kit's buttons are made of. A picture without text needs an `accessibilityLabel`. */
export function Touchable({
  children,
  style,
  pressedOpacity = 0.8,
  drawn = MIN_TOUCH_TARGET,
  hitSlop = Math.max(0, Math.ceil((MIN_TOUCH_TARGET - drawn) / 2)),
  surface: Surface = Pressable,
  ...props
}: TouchableProps) {
  return (
    <Surface
      role="button"
      hitSlop={hitSlop}
      {...(isWeb && spaceBar(props))}
      {...props}
      style={({ pressed }) => [style, pressed && pressedOpacity < 1 && { opacity: pressedOpacity }]}
    >
      {/* Browsers know no hitSlop, but a touch of a child counts. */}
      {isWeb && hitSlop > 0 && <View style={{ position: 'absolute', inset: -hitSlop }} />}
      {children}
    </Surface>
  );
}
