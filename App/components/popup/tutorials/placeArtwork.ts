import type { ImageStyle } from 'react-native';
import type { BundledImage } from '@/components/kit/image/Picture';
import { scaleByDeviceWidth } from '@/components/theme';
import { assetSize } from '@/platform/images/assetSize';

interface Placement {
  top?: number | `${number}%` | 'center';
  bottom?: number;
  left?: number | 'center';
  right?: number | 'center';
  marginTop?: number;
  marginBottom?: number;
  marginLeft?: number;
  marginRight?: number;
}
export interface TutorialSlot extends Placement {
  source: BundledImage;
  /** Height of the box that the image is fitted into, at the design width. */
  height?: number;
}
export type TutorialStep = 'step1' | 'step2' | 'step3' | 'step4';

/** An image of the tour, and its position. */
export const slot = (source: BundledImage, height?: number, options: Placement = {}): TutorialSlot => ({
  source,
  height,
  ...options,
});

/** The header's images have this much empty space at the top, so they start above the header's lower edge. */
const HEADER_TOP = -12;

function aspectOf(source: BundledImage) {
  const { width, height } = assetSize(source);
  return width > 1 && height > 1 ? width / height : 1;
}

function artworkPosition({ top, bottom }: TutorialSlot, step: TutorialStep, box: number, height: number) {
  if (top === 'center') return { top: '50%', marginTop: -height / 2 } as const;
  if (top !== undefined) return { top, marginTop: 0 };
  if (bottom !== undefined) return { bottom, marginTop: 0 };
  if (step === 'step3') return { top: '50%', marginTop: -(box + height) / 2 } as const;
  return { top: HEADER_TOP + (box - height) / 2, marginTop: 0 };
}

/** The position and size of a step's image in an area of this width, or undefined if it has no position of its own. */
export function buildTutorialImageStyle(
  picture: TutorialSlot,
  areaWidth: number,
  step: TutorialStep,
): ImageStyle | undefined {
  const { source, height: boxHeight, ...placed } = picture;
  if (step === 'step4' && !boxHeight && Object.values(placed).every((value) => value === undefined)) return undefined;
  const box = scaleByDeviceWidth(boxHeight ?? 0, areaWidth);
  const aspect = aspectOf(source);
  const height = Math.min(areaWidth / aspect, box);
  const width = aspect * height;

  const { left, right, marginTop = 0, marginBottom = 0, marginLeft = 0, marginRight = 0 } = placed;
  const vertical: { top?: number | string; bottom?: ImageStyle['bottom']; marginTop: number } = artworkPosition(
    picture,
    step,
    box,
    height,
  );
  if (typeof vertical.bottom === 'number') vertical.bottom += marginBottom;
  else vertical.marginTop -= marginBottom;
  vertical.marginTop += marginTop;
  if (typeof right === 'number') return { width, height, ...vertical, right: right + marginRight - marginLeft };
  const start = typeof left === 'number' ? left : (areaWidth - width) / 2;
  return { width, height, ...vertical, left: start + marginLeft - marginRight };
}
