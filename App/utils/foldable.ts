import { isTablet } from '@/platform/device';

const UNFOLDED = 600;

/** Foldable phones report themselves as tablets; the shorter side of the window shows whether one is open. */
export const isAndroidFoldableUnfolded = ({ width, height }: { width: number; height: number }) =>
  isTablet && Math.min(width, height) >= UNFOLDED;

export const getSplashResizeMode = (window: { width: number; height: number }) =>
  isAndroidFoldableUnfolded(window) ? 'contain' : 'cover';
