/** On phones the fonts are part of the native build, under the names that the theme uses. */
export const loadFonts = () => Promise.resolve();
