import { memo } from 'react';
import { DraggedPressable } from '@/platform/gestures';
import { Touchable, type TouchableProps } from './Touchable';

interface Props extends Omit<TouchableProps, 'pressedOpacity' | 'component'> {
  activeOpacity?: number;
  /** For draggable views, where Android's default touchables don't receive touches. */
  fixAndroid?: boolean;
}

/** Maximum time (ms) between the taps of a double tap. */
const DOUBLE_TAP_TIME = 600;

function oncePerBurst<Args extends unknown[]>(handler?: ((...args: Args) => void) | null) {
  let lastTap = -Infinity;
  return (...args: Args) => {
    const pause = Date.now() - lastTap;
    lastTap = Date.now();
    if (pause >= DOUBLE_TAP_TIME) handler?.(...args);
  };
}

/**
 * A touchable that treats a double tap as one. Re-rendering resets this, so that a control which changes with each tap,
 * such as "next month", can be tapped quickly.
 */
export const CustomTouchableOpacity = memo(({ activeOpacity = 1, fixAndroid = false, onPress, ...props }: Props) => (
  <Touchable
    {...props}
    pressedOpacity={activeOpacity}
    component={fixAndroid ? DraggedPressable : undefined}
    onPress={oncePerBurst(onPress)}
  />
));
