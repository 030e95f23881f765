import { Platform } from 'react-native';
import { font } from './Fonts';
import { palette } from './palette';

// A browser keeps the weight of the style below unless it is told another. On phones the face alone says it.
const usualWeight = Platform.OS === 'web' ? ({ fontWeight: 'normal' } as const) : {};

const style = (face: string, fontSize: number, lineHeight: number, color = palette.text) => ({
  ...usualWeight,
  ...font(`Roboto-${face}`),
  fontSize,
  lineHeight,
  color,
});

/** What a text is for: its face, size and colour. Another weight (`font`) or colour (`palette`) is laid over it. */
export const textStyles = {
  /** The one number that a page is about, such as its product's price. */
  figure: style('Bold', 28, 34),
  /** A product's place among best sellers, over its picture. */
  rank: style('Bold', 40, 47),
  /** Sums. */
  total: style('Bold', 22, 28),
  /** Names of pages and popups. */
  title: style('Bold', 20, 28),
  /** Names of sections and sheets. */
  heading: style('Bold', 18, 24),
  /** Names of groups and cards. */
  subheading: style('Medium', 16, 22),
  /** On a filled button. */
  button: style('Medium', 16, 22, palette.onDark),
  body: style('Regular', 14, 20),
  /** What a list has to choose from. */
  bodyLarge: style('Regular', 16, 22),
  /** What is typed. A field centres it by itself. */
  input: { ...style('Regular', 16, 22), lineHeight: undefined },
  /** What names or stands out in a `body`. */
  label: style('Medium', 14, 20),
  /** Words to tap without a button around them. */
  link: style('Medium', 14, 20, palette.brand),
  /** Names of tabs and pills. */
  tab: style('Medium', 13, 18),
  /** Remarks, dates and units. */
  caption: style('Regular', 12, 16, palette.quietText),
  /** A word or two on a ground of their own. */
  tag: style('Medium', 12, 16),
  /** What the design writes in a bright colour, such as `active`, or on one: thin letters are too pale there. */
  bright: style('Bold', 14, 20),
  brightTag: style('Bold', 12, 16),
  brightButton: style('Bold', 19, 24, palette.onDark),
  /** Names below the icons of a bar, and counts in a circle. */
  badge: style('Regular', 11, 16),
  finePrint: style('Regular', 10, 14, palette.quietText),
  price: style('Medium', 18, 21, palette.price),
  /** On the product's own page. */
  productName: style('Regular', 17, 24),
};
