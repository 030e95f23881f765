import { isTablet } from '@/platform/device';

const UNFOLDED = 600;

/** Foldable phones report themselves as tablets; the smaller side of the window tells whether one is open. */
export const isAndroidFoldableUnfolded = ({ width, height }: { width: number; height: number }) =>
  isTablet && Math.min(width, height) >= UNFOLDED;

export const getSplashResizeMode = (window: { width: number; height: number }) =>
  isAndroidFoldableUnfolded(window) ? 'contain' : 'cover';
