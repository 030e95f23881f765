/** What the header covers below the status bar: with pictures on its tabs, and without while the page is scrolled. */
export const TALL_HEADER = 173;
export const COMPACT_HEADER = 114;
