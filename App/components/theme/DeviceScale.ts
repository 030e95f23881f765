import { Dimensions, PixelRatio } from 'react-native';

/** The window width, in points, that the screens were designed for. */
export const DESIGN_WIDTH = 375;
/** Sizes stop growing beyond the widest phones: a tablet shows more content, not larger content. */
export const SCALE_MAX_WIDTH = 440;

/** The width that sizes are scaled by. An invalid width falls back to the design width, which scales nothing. */
export const getScaleWidth = (width: number) => (width > 0 ? Math.min(width, SCALE_MAX_WIDTH) : DESIGN_WIDTH);

export function scaleByDeviceWidth(value: number, width?: number): number;
export function scaleByDeviceWidth(value?: number | string, width?: number): number | string | undefined;
export function scaleByDeviceWidth(value?: number | string, width?: number) {
  if (value === '' || value == null || Number.isNaN(Number(value))) return value;
  return (Number(value) / DESIGN_WIDTH) * getScaleWidth(width || Dimensions.get('window').width);
}

/** Rounds to whole pixels, so that edges aren't blurred. */
export const scalePx = (value: number) => PixelRatio.roundToNearestPixel(value);
