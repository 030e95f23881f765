import type { ComponentType, ReactNode } from 'react';
import { Platform, Pressable, View } from 'react-native';
import type { GestureResponderEvent, PressableProps, StyleProp, ViewStyle } from 'react-native';

const isWeb = Platform.OS === 'web';

/** The minimum width and height of a touch target. */
export const MIN_TOUCH_TARGET = 44;

export interface TouchableProps extends Omit<PressableProps, 'style' | 'children' | 'hitSlop'> {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Opacity while pressed; 1 gives no feedback. */
  pressedOpacity?: number;
  /**
   * The shorter side of the visible element, if it is too small for a finger. The touch target then extends beyond it.
   */
  visibleSize?: number;
  /** How far the touch target extends beyond the visible element, if `visibleSize` is not given. */
  hitSlop?: number;
  /** The component that receives the touches. */
  component?: ComponentType<PressableProps>;
  'aria-pressed'?: boolean;
  'aria-current'?: boolean | 'page';
}

/** In browsers, the space bar selects an option, but react-native-web handles that key only for buttons. */
const spaceBar = ({ role = 'button', disabled, onPress }: TouchableProps): object => ({
  onKeyDown(event: KeyboardEvent & GestureResponderEvent) {
    if (event.key !== ' ' || disabled || !['checkbox', 'radio', 'switch', 'tab'].includes(role)) return;
    event.preventDefault();
    if (!event.repeat) onPress?.(event);
  },
});

/** Phones ignore `aria-pressed` and `aria-current`, but their screen readers know selected elements. */
const selection = ({ 'aria-pressed': isPressed, 'aria-current': isCurrent = isPressed }: TouchableProps) =>
  isCurrent !== undefined && { 'aria-selected': Boolean(isCurrent) };

/**
 * On iPhones, React Native gives these roles no trait, and Voice Control and keyboards only reach elements that have one.
 * VoiceOver also says of a button whether it is ticked or selected.
 */
const isUnreachable = (role = '') => Platform.OS === 'ios' && ['checkbox', 'radio', 'tab'].includes(role);

/** The base of the kit's buttons. An image without text needs an `accessibilityLabel`. */
export function Touchable({
  children,
  style,
  pressedOpacity = 0.8,
  visibleSize = MIN_TOUCH_TARGET,
  hitSlop = Math.max(0, Math.ceil((MIN_TOUCH_TARGET - visibleSize) / 2)),
  component: Surface = Pressable,
  ...props
}: TouchableProps) {
  return (
    <Surface
      role="button"
      hitSlop={hitSlop}
      {...(isWeb ? spaceBar(props) : selection(props))}
      {...props}
      {...(isUnreachable(props.role) && { role: 'button' })}
      // Phones look at `disabled` only when a touch begins. An answer may have disabled the button since.
      onPress={props.disabled ? undefined : props.onPress}
      style={({ pressed }) => [style, pressed && pressedOpacity < 1 && { opacity: pressedOpacity }]}
    >
      {/* Browsers don't support `hitSlop`, but touches on a child count too. */}
      {isWeb && hitSlop > 0 && <View style={{ position: 'absolute', inset: -hitSlop }} />}
      {children}
    </Surface>
  );
}
