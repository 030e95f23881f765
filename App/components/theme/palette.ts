/** Colours by purpose. Screens use no others, except for the one-off colours in `featureColors`. */
export const palette = {
  /** Texts and icons. */
  text: '#3E3E3E',
  /** Secondary text: remarks, dates, old prices, placeholders in fields. */
  quietText: '#666666',
  /** Texts that are disabled, expired or already read. Too pale for anything else. */
  faded: '#9B9B9B',
  /** Texts and icons on `brand`, on `dark` and on images. */
  onDark: '#FFFFFF',

  /** The page background behind cards. */
  page: '#F5F5F5',
  /** Cards, sheets, bars, and pages without cards. */
  card: '#FFFFFF',
  /** Lines, borders, and the background of sold-out labels. */
  line: '#E6E7E8',
  /** Chips and loading placeholders. */
  fill: '#F1F1F1',
  /** Disabled buttons, and drag handles. */
  disabled: '#DDDDDD',
  /** Toasts and dark boxes. */
  dark: '#3E3E3E',

  /** Buttons, links and headlines. */
  brand: '#3F5AB5',
  /** Pale background for text in `brand`. */
  brandTint: '#E3EBFC',
  /** Anything checked, focused or in progress. */
  active: '#3FA7F3',
  /** Express delivery, badges, and selected pills. Texts and icons on it use `text`. */
  accent: '#FFC400',
  /** Pale background for selected items and notices. */
  accentTint: '#FFF3CC',

  price: '#D0021B',
  /** Flash sales, and products that are nearly sold out. */
  sale: '#FD2500',
  /** Names of offers, and the background of their tags. */
  offer: '#C54600',
  warning: '#C54600',
  /** Errors, delete buttons, and notification badges. */
  alert: '#D0021B',
};

/** Translucent black, for overlays and shadows. */
export const blackAlpha = (opacity: number) => `rgba(0, 0, 0, ${opacity})`;
/** Like `blackAlpha`, in white. */
export const whiteAlpha = (opacity: number) => `rgba(255, 255, 255, ${opacity})`;
