/** Heights of the header below the status bar: with images on its tabs, and without them while the page is scrolled. */
export const TALL_HEADER_HEIGHT = 173;
export const COMPACT_HEADER_HEIGHT = 114;
