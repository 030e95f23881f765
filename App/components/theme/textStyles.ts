import { Platform } from 'react-native';
import { font } from './Fonts';
import { palette } from './palette';

// In browsers, a style without a weight keeps that of the style it overrides. On phones, the font face sets the weight.
const usualWeight = Platform.OS === 'web' ? ({ fontWeight: 'normal' } as const) : {};

const style = (face: string, fontSize: number, lineHeight: number, color = palette.text) => ({
  ...usualWeight,
  ...font(`Roboto-${face}`),
  fontSize,
  lineHeight,
  color,
});

/**
 * Text styles by purpose: font face, size and colour. Override the weight with `font`, or the colour with `palette`.
 */
export const textStyles = {
  /** The main number of a page, such as its product's price. */
  figure: style('Bold', 28, 34),
  /** A product's best-seller rank, over its image. */
  rank: style('Bold', 40, 47),
  /** Total amounts. */
  total: style('Bold', 22, 28),
  /** Titles of pages and popups. */
  title: style('Bold', 20, 28),
  /** Headings of sections and sheets. */
  heading: style('Bold', 18, 24),
  /** Headings of groups and cards. */
  subheading: style('Medium', 16, 22),
  /** Labels of filled buttons. */
  button: style('Medium', 16, 22, palette.onDark),
  body: style('Regular', 14, 20),
  /** Options in a list. */
  bodyLarge: style('Regular', 16, 22),
  /** Text in input fields, which centre it themselves if there is no line height. */
  input: { ...style('Regular', 16, 22), lineHeight: undefined },
  /** Labels, and emphasis in `body` text. */
  label: style('Medium', 14, 20),
  /** Links, and buttons without a background. */
  link: style('Medium', 14, 20, palette.brand),
  /** Labels of tabs and pills. */
  tab: style('Medium', 13, 18),
  /** Remarks, dates and units. */
  caption: style('Regular', 12, 16, palette.quietText),
  /** A word or two with a background of their own. */
  tag: style('Medium', 12, 16),
  /** Text in or on a bright colour, such as `active`, where a thin font has too little contrast. */
  bright: style('Bold', 14, 20),
  brightTag: style('Bold', 12, 16),
  brightButton: style('Bold', 19, 24, palette.onDark),
  /** Labels below the icons of a bar, and counts in a circle. */
  badge: style('Regular', 11, 16),
  finePrint: style('Regular', 10, 14, palette.quietText),
  price: style('Medium', 18, 21, palette.price),
  /** On the product page. */
  productName: style('Regular', 17, 24),
};
