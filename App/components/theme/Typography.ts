/*
 * Calculates font sizes and text styles for a device width. The width is turned into a scale, the
 * scale is applied to the design sizes, and the text styles are built from the results. The
 * exported getters do this afresh on each call, whereas the properties of the callable object are
 * worked out once, when the module loads, and do not follow later changes of the window.
 */
import { Dimensions } from 'react-native';
import { DESIGN_WIDTH, getScaleWidth, scalePx } from './DeviceScale';
import { Colors, Spacing } from './tokens';

/**
 * The number in a key is the size at the design width. After scaling, font14 may hold 15.
 */
const SIZES = {
  font6: 6,
  font7: 7,
  font8: 8,
  font9: 9,
  font10: 10,
  font11: 11,
  font12: 12,
  font13: 13,
  font14: 14,
  font15: 15,
  font16: 16,
  font17: 17,
  font18: 18,
  font20: 20,
  font24: 24,
  font25: 25,
  font26: 26,
  font28: 28,
  font30: 30,
  font35: 35,
  font40: 40,
  font48: 48,
  font50: 50,
  font55: 55,
  font64: 64,
  font80: 80,
  font90: 90,
  font100: 100,
  font170: 170,
};

export const fontFamily = {
  regular: 'Rubik-Regular',
  bold: 'Rubik-Bold',
  medium: 'Rubik-Medium',
  light: 'Rubik-Light',
} as const;
export const icon = { base: 32 } as const;

/** A width in points, or an object that has one, such as the window's dimensions. */
type Width = number | string | { width: number };

/** All font sizes and text styles for a width. */
export function getTypography(width?: Width) {
  // A missing width becomes NaN here and is left to `getScaleWidth`; a string such as '375'
  // becomes a number.
  const scale = getScaleWidth(Number(typeof width === 'object' ? width.width : width)) / DESIGN_WIDTH;
  // Snaps to whole pixels first and then rounds to whole points, so the result is an integer.
  const normalize = (size: number) => Math.round(scalePx(size * scale));
  const zeplin = Object.fromEntries(
    Object.entries(SIZES).map(([name, size]) => [name, normalize(size)]),
  ) as typeof SIZES;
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
/**
 * Each call builds the complete set of sizes and styles, even though it returns one part. Code
 * that needs several parts can call `getTypography` once.
 */
const createGetter =
  <Name extends keyof Scale>(name: Name) =>
  (width?: Width) =>
    getTypography(width)[name];

export const zeplin = createGetter('zeplin');
export const font = createGetter('font');
export const base = createGetter('base');
export const header = createGetter('header');
export const textWhite = createGetter('textWhite');
export const textWhite14 = createGetter('textWhite14');
export const normalize = (size: number, width?: Width) => getTypography(width).normalize(size);

/**
 * Call it with a width to get the sizes for that width. Its properties hold those for the window in which the app
 * opened.
 */
export const Typography = Object.assign(
  (width?: Width) => getTypography(width),
  getTypography(Dimensions.get('window')),
);
