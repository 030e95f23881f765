import { Platform } from 'react-native';
import { font } from './Fonts';
import { palette } from './palette';

// A style without a weight keeps that of the style it overrides. On iPhones, the font face alone sets the weight.
const usualWeight = Platform.OS === 'ios' ? {} : ({ fontWeight: 'normal' } as const);

const createStyle = (face: string, fontSize: number, lineHeight: number, color = palette.text) => ({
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
  figure: createStyle('Bold', 28, 34),
  /** A product's best-seller rank, over its image. */
  rank: createStyle('Bold', 40, 47),
  /** Total amounts. */
  total: createStyle('Bold', 22, 28),
  /** Titles of pages and popups. */
  title: createStyle('Bold', 20, 28),
  /** Headings of sections and sheets. */
  heading: createStyle('Bold', 18, 24),
  /** Headings of groups and cards. */
  subheading: createStyle('Medium', 16, 22),
  /** Labels of filled buttons. */
  button: createStyle('Medium', 16, 22, palette.onDark),
  body: createStyle('Regular', 14, 20),
  /** Options in a list. */
  bodyLarge: createStyle('Regular', 16, 22),
  /** Text in input fields, which centre it themselves if there is no line height. */
  input: { ...createStyle('Regular', 16, 22), lineHeight: undefined },
  /** Labels, and emphasis in `body` text. */
  label: createStyle('Medium', 14, 20),
  /** Links, and buttons without a background. */
  link: createStyle('Medium', 14, 20, palette.brand),
  /** Labels of tabs and pills. */
  tab: createStyle('Medium', 13, 18),
  /** Remarks, dates and units. */
  caption: createStyle('Regular', 12, 16, palette.quietText),
  /** A word or two with a background of their own. */
  tag: createStyle('Medium', 12, 16),
  /** Text in or on a bright colour, such as `active`, where a thin font has too little contrast. */
  bright: createStyle('Bold', 14, 20),
  brightTag: createStyle('Bold', 12, 16),
  brightButton: createStyle('Bold', 19, 24, palette.onDark),
  /** Labels below the icons of a bar, and counts in a circle. */
  badge: createStyle('Regular', 11, 16),
  finePrint: createStyle('Regular', 10, 14, palette.quietText),
  price: createStyle('Medium', 18, 21, palette.price),
  /** On the product page. */
  productName: createStyle('Regular', 17, 24),
};
