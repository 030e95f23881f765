import type { ViewStyle } from 'react-native';

export type Placement = 'top' | 'bottom' | 'left' | 'right';
export interface Size {
  width: number;
  height: number;
}

/** Space between the anchor and the bubble. The arrow bridges it, and extends a little into the bubble. */
const GAP = 8;
export const ARROW_SIZE = { width: 12, height: 10 };
const REACH = ARROW_SIZE.height - GAP;

type Place = { left: number; top: number };

/** The position of the bubble relative to its anchor, and of the arrow within the bubble. */
export function popoverPosition(
  placement: Placement,
  anchor: Size,
  bubble: Size,
  offset: number,
): { bubble: Place; arrow: Place & Pick<ViewStyle, 'transform'> } {
  const rotationStyle = (rotate: string) => ({ transform: [{ rotate }] });
  if (placement === 'top' || placement === 'bottom') {
    const isAbove = placement === 'top';
    return {
      bubble: {
        left: (anchor.width - bubble.width) / 2 - offset,
        top: isAbove ? -bubble.height - GAP : anchor.height + GAP,
      },
      arrow: {
        left: (bubble.width - ARROW_SIZE.width) / 2 + offset,
        top: isAbove ? bubble.height - REACH : -GAP,
        ...rotationStyle(isAbove ? '180deg' : '0deg'),
      },
    };
  }
  const isBefore = placement === 'left';
  // Turned sideways the arrow is narrower than its box.
  const slack = (ARROW_SIZE.width - ARROW_SIZE.height) / 2;
  return {
    bubble: { left: isBefore ? -bubble.width - GAP : anchor.width + GAP, top: (anchor.height - bubble.height) / 2 },
    arrow: {
      left: (isBefore ? bubble.width - REACH : -GAP) - slack,
      top: (bubble.height - ARROW_SIZE.height) / 2,
      ...rotationStyle(isBefore ? '90deg' : '270deg'),
    },
  };
}
