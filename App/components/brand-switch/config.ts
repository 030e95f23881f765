import { Images } from '@/images';

const DEFAULT = { width: 375, height: 667 };
const CLOSE = 38;

const brands = [
  { name: 'Larchmart', src: Images.larchmartBubble },
  { name: 'Tamber', src: Images.tamberBubble },
  { name: 'Fennick', src: Images.fennickBubble },
  { name: 'Vireo', src: Images.vireoBubble },
  // A placeholder for the next shop.
  { name: 'xxx', src: Images.nextBubble },
];
export type Brand = (typeof brands)[number];

/** The shops, and the layout for a window of this size. */
export function getBrandSwitchConfig({ width, height }: { width?: number; height?: number } = {}) {
  const canvas = { top: 37.5, left: 0, width: width || DEFAULT.width, height: height || DEFAULT.height };
  return { brands, canvas, close: { top: 16, left: (canvas.width - CLOSE) / 2, width: CLOSE, height: CLOSE } };
}
export type BrandSwitchConfig = ReturnType<typeof getBrandSwitchConfig>;
