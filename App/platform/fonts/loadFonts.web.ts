import robotoBold from './Roboto-Bold.woff2';
import robotoMedium from './Roboto-Medium.woff2';
import roboto from './Roboto-Regular.woff2';
import rubik from './Rubik-Regular.woff2';

/**
 * The phones' fonts, reduced to the characters of Western languages: complete, they would take seven seconds on a slow
 * connection. For other characters, browsers use a font of their own. Made with fonttools:
 *
 *     pyftsubset FONT.ttf --flavor=woff2 --no-hinting --layout-features=kern,liga,mark,ccmp --unicodes=\
 *     20-7E,A0-FF,131,152-153,2010-2015,2018-201E,2020-2022,2026,2030,2032-2033,2039-203A,2044,20AC,2122,2190-2193,2212,2215
 */
const faces = {
  Roboto: roboto,
  'Roboto-Regular': roboto,
  'Roboto-Medium': robotoMedium,
  'Roboto-Bold': robotoBold,
};
/**
 * Each file is used for all weights, so that browsers make only other fonts bold: for Chinese text, many have a regular
 * font only.
 */
const createFontFace = (name: string, file: number) =>
  new FontFace(name, `url("${String(file)}")`, { display: 'swap', weight: '100 900' });

/** Nothing waits for these fonts. Until they have loaded, texts are shown in the browser's own font. */
export const loadFonts = async () => {
  // Few texts use this font, so it is only loaded when one is shown.
  document.fonts.add(createFontFace('Rubik-Regular', rubik));
  await Promise.all(
    Object.entries(faces).map(async ([name, file]) => document.fonts.add(await createFontFace(name, file).load())),
  );
};
