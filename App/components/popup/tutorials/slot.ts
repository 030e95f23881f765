import type { DimensionValue, ViewStyle } from 'react-native';
import { sizeOf } from '@/components/kit/image/sizeOf';
import type { Packaged } from '@/components/kit/image/Picture';
import { scaleByDeviceWidth } from '@/components/theme';
import { isIphoneX } from '@/components/theme/SafeAreaPaddings';

interface Placement {
  top?: DimensionValue | 'center';
  bottom?: number;
  left?: number | 'center';
  right?: number | 'center';
  marginTop?: number;
  marginBottom?: number;
  marginLeft?: number;
  marginRight?: number;
}
export interface Slot extends Placement {
  source?: Packaged;
  /** Of the picture's box, on the width that the screens are drawn for. */
  height?: number;
}

/** A picture of the tour, and where it goes. */
export const slot = (source?: Packaged, height?: number, options: Placement = {}): Slot => ({
  source,
  height,
  ...options,
});

/** Headers stand this much higher on phones without a home indicator. */
const RAISED = isIphoneX ? 0 : -12;

/** Where the picture of a slot stands in an area of that width; the last step may have none. */
export function buildTutorialImageStyle(
  { source, height, ...placement }: Slot,
  width: number,
  step: string,
): ViewStyle | undefined {
  const isPlaced = Object.values(placement).some((value) => value !== undefined);
  if (step === 'step4' && !height && !isPlaced) return undefined;

  const { top, bottom, left, right, marginTop = 0, marginBottom = 0, marginLeft = 0, marginRight = 0 } = placement;
  const own = sizeOf(source);
  const aspect = own.width > 1 && own.height > 1 ? own.width / own.height : 1;
  const boxHeight = scaleByDeviceWidth(height ?? 0, width);
  const drawnHeight = Math.min(width / aspect, boxHeight);
  const drawn = { width: aspect * drawnHeight, height: drawnHeight };

  const across =
    typeof right === 'number'
      ? { right: right + marginRight - marginLeft }
      : { left: (typeof left === 'number' ? left : (width - drawn.width) / 2) + marginLeft - marginRight };

  const isMiddle = step === 'step3';
  const shift = isMiddle ? -(boxHeight + drawnHeight) / 2 : 0;
  if (top === 'center')
    return { ...drawn, ...across, top: '50%', marginTop: marginTop - marginBottom - drawnHeight / 2 };
  if (top !== undefined) return { ...drawn, ...across, top, marginTop: marginTop - marginBottom };
  if (bottom !== undefined) return { ...drawn, ...across, bottom: bottom + marginBottom, marginTop: shift + marginTop };
  return {
    ...drawn,
    ...across,
    top: isMiddle ? '50%' : RAISED + (boxHeight - drawnHeight) / 2,
    marginTop: shift + marginTop - marginBottom,
  };
}
