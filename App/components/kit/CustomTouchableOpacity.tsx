import { memo } from 'react';
import { DraggedPressable } from '@/platform/gestures';
import { Touchable, type TouchableProps } from './Touchable';

interface Props extends Omit<TouchableProps, 'pressedOpacity' | 'surface'> {
  activeOpacity?: number;
  /** For places that can be dragged, where Android gives its own touchables no touches. */
  fixAndroid?: boolean;
}

/** A double tap takes no longer than this. */
const PAUSE = 600;

function oncePerBurst<Args extends unknown[]>(act?: ((...args: Args) => void) | null) {
  let last = -Infinity;
  return (...args: Args) => {
    const pause = Date.now() - last;
    last = Date.now();
    if (pause >= PAUSE) act?.(...args);
  };
}

/**
 * A touchable that takes a double tap for one. It forgets the taps before a redraw, so that a control which changes
 * with each tap, such as "next month", can be tapped quickly.
 */
export const CustomTouchableOpacity = memo(({ activeOpacity = 1, fixAndroid = false, onPress, ...props }: Props) => (
  <Touchable
    {...props}
    pressedOpacity={activeOpacity}
    surface={fixAndroid ? DraggedPressable : undefined}
    onPress={oncePerBurst(onPress)}
  />
));
