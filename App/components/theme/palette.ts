/** What a colour is for. Screens name no other one; colours that a single thing has are in `special`. */
export const palette = {
  /** Texts and icons. */
  text: '#3E3E3E',
  /** What says less: remarks, dates, old prices, hints in a field. */
  quietText: '#666666',
  /** For texts that are read, over or disabled. Too pale for anything else. */
  faded: '#9B9B9B',
  /** Texts and icons on `brand`, on `dark` and on pictures. */
  onDark: '#FFFFFF',

  /** The ground behind cards. */
  page: '#F5F5F5',
  /** Cards, sheets, bars, and pages without cards. */
  card: '#FFFFFF',
  /** Lines, borders, and the ground of a sold-out mark. */
  line: '#E6E7E8',
  /** Chips, and the boxes that stand for what still loads. */
  fill: '#F1F1F1',
  /** Buttons that are off, and handles. */
  disabled: '#DDDDDD',
  /** Toasts and dark boxes. */
  dark: '#3E3E3E',

  /** Buttons, links and headlines. */
  brand: '#3F5AB5',
  /** A pale ground under what is written in `brand`. */
  brandTint: '#E3EBFC',
  /** What is ticked, focused or under way. */
  active: '#3FA7F3',
  /** Express delivery, badges, and the chosen one of several pills. What is on it is `text`. */
  accent: '#FFC400',
  /** A pale ground under what is chosen or has to be noted. */
  accentTint: '#FFF3CC',

  price: '#D0021B',
  /** Flash sales, and what is nearly sold out. */
  sale: '#FD2500',
  /** Names of offers, and the ground of their tags. */
  offer: '#C54600',
  warning: '#C54600',
  /** Errors, buttons that delete, and counts of news. */
  alert: '#D0021B',
};

/** Black that lets through what is below: over pages and pictures, and in shadows. */
export const blackAlpha = (opacity: number) => `rgba(0, 0, 0, ${opacity})`;
/** The same in white. */
export const whiteAlpha = (opacity: number) => `rgba(255, 255, 255, ${opacity})`;
