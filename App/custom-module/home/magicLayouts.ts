import type { ViewStyle } from 'react-native';

interface Box {
  width: number;
  height: number;
  /** Space between two images. */
  gap: number;
}
type Place = Pick<ViewStyle, 'top' | 'right' | 'bottom' | 'left' | 'width' | 'height'>;

/** The positions of a block's images. Any further images get the last position. */
const blocks: Readonly<Record<string, ((box: Box) => readonly Place[]) | undefined>> = {
  '1left1right': ({ width, height, gap }) => {
    const half = { top: 0, width: (width - gap) / 2, height };
    return [
      { ...half, left: 0 },
      { ...half, right: 0 },
    ];
  },
  // These extend a little beyond the edges of their box.
  '1left2right': ({ width, height, gap }) => {
    const right = { right: 0, width: ((width - gap) * 59) / 115, height: (1.05 * (height - gap)) / 2 };
    return [
      { top: 0, left: 0, width: ((width - gap) * 56) / 115, height: 1.05 * height },
      { ...right, top: -3 },
      { ...right, bottom: -8 },
    ];
  },
  '1up2down': ({ width, height, gap }) => {
    const down = { bottom: 0, width: (width - gap) / 2, height: ((height - gap) * 4) / 9 };
    return [
      { top: 0, left: 0, width, height: ((height - gap) * 5) / 9 },
      { ...down, left: 0 },
      { ...down, right: 0 },
    ];
  },
  '1line3': ({ width, height, gap }) => {
    const third = { top: 0, width: (width - 2 * gap) / 3, height };
    return [
      { ...third, left: 0 },
      { ...third, left: third.width + gap },
      { ...third, right: 0 },
    ];
  },
  '2left2right': ({ width, height, gap }) => {
    const quarter = { width: (width - gap) / 2, height: (height - gap) / 2 };
    return [
      { ...quarter, top: 0, left: 0 },
      { ...quarter, top: 0, right: 0 },
      { ...quarter, bottom: 0, left: 0 },
      { ...quarter, bottom: 0, right: 0 },
    ];
  },
  '1left3right': ({ width, height, gap }) => {
    const half = (width - gap) / 2;
    const small = { bottom: 0, width: (half - gap) / 2, height: (height - gap) / 2 };
    return [
      { top: 0, left: 0, width: half, height },
      { top: 0, right: 0, width: half, height: small.height },
      { ...small, right: small.width + gap },
      { ...small, right: 0 },
    ];
  },
};
/** Undefined for an unknown layout. */
export const magicBlockPositions = (name: string | undefined, box: Box) => blocks[name ?? '']?.(box);

/**
 * How many images fit into the width of a row that has one, two, three or more of them. Of three, the last one is cut
 * off.
 */
const rows = [
  { shown: 1, gaps: 0, shape: 144 / 710 },
  { shown: 2, gaps: 1, shape: 1 },
  { shown: 2.35, gaps: 1.35, shape: 560 / 410 },
  { shown: 4, gaps: 3, shape: 390 / 312 },
] as const;

/** The size of an image in a row with this many images, at least one. */
export function rowItemSize(count: number, width: number, gap: number) {
  const { shown, gaps, shape } = rows[count - 1] ?? rows[3];
  const blockWidth = (width - gaps * gap) / shown;
  return { width: blockWidth, height: blockWidth * shape };
}
