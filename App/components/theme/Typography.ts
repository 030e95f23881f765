import { Dimensions } from 'react-native';
import { DESIGN_WIDTH, getScaleWidth, scalePx } from './DeviceScale';
import { Colors, Spacing } from './tokens';

const SIZES = [
  6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 20, 24, 25, 26, 28, 30, 35, 40, 48, 50, 55, 64, 80, 90, 100, 170,
] as const;
type Zeplin = { [Size in `font${(typeof SIZES)[number]}`]: number };

export const fontFamily = {
  regular: 'Rubik-Regular',
  bold: 'Rubik-Bold',
  medium: 'Rubik-Medium',
  light: 'Rubik-Light',
} as const;
export const icon = { base: 32 } as const;

/** A width in points, or a record that has one, such as the window's dimensions. */
type Width = number | string | { width: number };

/** Every text size and text style for one width. */
export function getTypography(width?: Width) {
  const scale = getScaleWidth(Number(typeof width === 'object' ? width.width : width)) / DESIGN_WIDTH;
  const normalize = (size: number) => Math.round(scalePx(size * scale));
  const zeplin = Object.fromEntries(SIZES.map((size) => [`font${size}`, normalize(size)])) as Zeplin;
  const font = {
    smallest: normalize(10),
    small: normalize(12),
    base: normalize(14),
    large: normalize(24),
    extraLarge: normalize(32),
    ultraLarge: normalize(60),
  };
  const base = { fontFamily: fontFamily.regular, fontSize: zeplin.font12, color: Colors.text.black };
  const textWhite = { ...base, color: Colors.white };
  return {
    scale,
    normalize,
    zeplin,
    font,
    fontFamily,
    icon,
    base,
    header: { ...base, fontSize: font.large, color: Colors.primary, marginVertical: Spacing.smaller },
    textWhite,
    textWhite14: { ...textWhite, fontSize: zeplin.font14 },
  };
}

type Scale = ReturnType<typeof getTypography>;
const field =
  <Name extends keyof Scale>(name: Name) =>
  (width?: Width) =>
    getTypography(width)[name];

export const zeplin = field('zeplin');
export const font = field('font');
export const base = field('base');
export const header = field('header');
export const textWhite = field('textWhite');
export const textWhite14 = field('textWhite14');
export const normalize = (size: number, width?: Width) => getTypography(width).normalize(size);

/** Called with a width it gives the sizes for that width; read directly, those for the window that the app opened in. */
export const Typography = Object.assign(
  (width?: Width) => getTypography(width),
  getTypography(Dimensions.get('window')),
);
