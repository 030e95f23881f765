import { Dimensions, PixelRatio } from 'react-native';

/** The width in points that the screens are drawn for. */
export const DESIGN_WIDTH = 375;
/** Beyond the widest phones, sizes stop growing: a tablet shows more, not larger things. */
export const SCALE_MAX_WIDTH = 440;

/** The width that sizes are scaled by; without a usable one they keep the size that was drawn. */
export const getScaleWidth = (width: number) => (width > 0 ? Math.min(width, SCALE_MAX_WIDTH) : DESIGN_WIDTH);

export function scaleByDeviceWidth(value: number, width?: number): number;
export function scaleByDeviceWidth(value?: number | string, width?: number): number | string | undefined;
export function scaleByDeviceWidth(value?: number | string, width?: number) {
  if (value === '' || value == null || Number.isNaN(Number(value))) return value;
  return (Number(value) / DESIGN_WIDTH) * getScaleWidth(width || Dimensions.get('window').width);
}

/** The nearest size that the screen can show without blurring. */
export const scalePx = (value: number) => PixelRatio.roundToNearestPixel(value);
