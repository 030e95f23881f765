import type { ReactNode } from 'react';
import { Platform, Pressable, View, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

/** The least width and height that a finger hits reliably. */
const FINGER = 44;

export interface TouchableProps extends Omit<PressableProps, 'style' | 'children'> {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Opacity while pressed; 1 gives no sign. */
  pressedOpacity?: number;
  /** The shorter side of what is drawn, where that is too small for a finger: the target then reaches beyond it. */
  drawn?: number;
}

/** What the kit's buttons are made of. A picture without text needs an `accessibilityLabel`. */
export function Touchable({ children, style, pressedOpacity = 0.8, drawn = FINGER, ...props }: TouchableProps) {
  const reach = Math.max(0, Math.ceil((FINGER - drawn) / 2));
  return (
    <Pressable
      role="button"
      hitSlop={reach}
      {...props}
      style={({ pressed }) => [style, pressed && pressedOpacity < 1 && { opacity: pressedOpacity }]}
    >
      {/* Browsers know no hitSlop, but a touch of a child counts. */}
      {Platform.OS === 'web' && reach > 0 && <View style={{ position: 'absolute', inset: -reach }} />}
      {children}
    </Pressable>
  );
}
