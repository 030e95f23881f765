import type { Language } from '../language';
import { findProduct, type Text } from '../product/catalogue';
import {
  emojiFileName,
  fittingFontSize,
  inTwoLines,
  svgText,
  mixWithWhite,
  placeArt,
  productFigure,
} from '../product/pictures';
import banners from './banners.json';

interface Banner extends Text {
  /** A smaller line below the headline. */
  more: Text;
  /** The background gradient, from the top left to the bottom right. */
  colours: string[];
  /** The text colour. Defaults to white. */
  ink?: string;
  /** Adds steam above the dish in the middle. */
  hot?: boolean;
  /** The things on the table, the most important first: product codes, or any emoji. */
  scene: string[];
}
/** A banner's headline, in one line. */
export const headlineOf = (banner: Text, language: Language) =>
  banner[language].replace('|', language === 'EN' ? ' ' : '');
export const findBanner = (name: string): Banner | undefined => (banners as Record<string, Banner>)[name];

/** Positions on the table: the offset from its middle, the size and the rotation. */
const SPOTS: [x: number, y: number, size: number, turn: number][] = [
  [-12, 62, 0.66, 0],
  [128, -34, 0.74, 0],
  [-136, -26, 0.68, 0],
  [146, 84, 0.36, 12],
  [-2, -58, 0.7, 0],
  [-156, 88, 0.32, -10],
  [76, 112, 0.25, 6],
];
const TABLE = { width: 450, height: 400 };

function drawItem(name: string, [x, y, size, turn]: (typeof SPOTS)[number], spread: number) {
  const product = findProduct(name);
  const drawn = product
    ? `<g transform="translate(-200 -366)">${productFigure(product)}</g>`
    : `<ellipse cy="-12" rx="150" ry="22" opacity=".2"/>
       <g transform="rotate(${turn} 0 -170)">${placeArt(emojiFileName(name), -180, -350, 360)}</g>`;
  return `<g transform="translate(${x * spread} ${y}) scale(${size})">${drawn}</g>`;
}

const steam = [-46, 0, 44]
  .map((x, index) => `<path d="M${x - 12} ${-176 - index * 8}q-20 -28 0 -56t0 -56" stroke-width="${11 - index * 2}"/>`)
  .join('');

/** Things on a table, the near ones in front of the far ones. `spread` moves them apart on a longer table. */
function table({ scene, hot }: Banner, spread: number) {
  const drawnItems = scene
    .flatMap((name, index) => (SPOTS[index] ? [{ name, spot: SPOTS[index] }] : []))
    .toSorted((a, b) => a.spot[1] - b.spot[1])
    .map(({ name, spot }) => drawItem(name, spot, spread))
    .join('');
  return hot
    ? `${drawnItems}<g fill="none" stroke="#fff" stroke-linecap="round" opacity=".5">${steam}</g>`
    : drawnItems;
}

/** The text is beside the table, or above it on a tall banner. */
function drawText(banner: Banner, language: Language, width: number, height: number) {
  const lines = banner[language].split('|');
  const isWide = width > height * 1.5;
  const textArea = isWide
    ? { x: height * 0.1, width: width - height * 1.26 }
    : { x: width * 0.07, width: width * 0.86 };
  const largest = isWide ? Math.min(height * 0.19, textArea.width * 0.3) : Math.min(width * 0.17, height * 0.11);
  const size = Math.min(...lines.map((text) => fittingFontSize(text, textArea.width, largest)));
  const top = isWide ? height * 0.46 - (lines.length - 1) * size * 0.6 : size * 1.5;
  const ink = banner.ink ?? '#fff';
  const more = banner.more[language];
  // On flat and tall banners, the second text would be too small to read.
  const largestMore = largest * (isWide && width < height * 3 ? 0.4 : 0.6);
  const isLong = fittingFontSize(more, textArea.width, largestMore) < largestMore * 0.9;
  const moreLines = isWide && isLong ? inTwoLines(more) : [more];
  const moreSize = Math.min(...moreLines.map((text) => fittingFontSize(text, textArea.width, largestMore)));
  const moreTop = top + (lines.length - 1) * size * 1.14 + largestMore * 1.7;
  return `<g text-anchor="start">
    ${lines.map((text, index) => svgText(text, { ...textArea, y: top + index * size * 1.14 }, size, ink, 800)).join('')}
    ${moreLines.map((text, index) => svgText(text, { ...textArea, y: moreTop + index * moreSize * 1.2 }, moreSize, ink)).join('')}</g>`;
}

/**
 * Draws a banner in this size, with text in a language, or with space for text. With `set`, the products fill the whole
 * banner.
 */
export function bannerPicture(banner: Banner, width: number, height: number, wording?: Language | 'set') {
  const language = wording === 'set' ? undefined : wording;
  const [light = '#fff', deep = '#888'] = banner.colours;
  const isWide = width > height * 1.5;
  // Text above the table takes up some of its height, even if it is only the title that the app adds.
  const tallHeight = TABLE.height * (language ? 2.1 : 1.35);
  const scale = isWide ? height / TABLE.height : Math.min(width / TABLE.width, height / tallHeight);
  const isSet = isWide && wording === 'set';
  const x = isWide && !isSet ? width - (TABLE.width / 2 + 10) * scale : width / 2;
  const spread = isSet ? width / (TABLE.width * scale) : 1;
  const y = isWide ? height * 0.68 : Math.min(height - TABLE.height * 0.34 * scale, height * 0.74);
  return `<defs>
    <linearGradient id="wall" x2="1" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/></linearGradient>
    <radialGradient id="lamp"><stop stop-color="#fff" stop-opacity=".7"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
    <linearGradient id="board" y2="1" x2="0"><stop stop-color="${mixWithWhite(light, 0.6)}"/><stop offset="1" stop-color="${mixWithWhite(deep, 0.12)}"/></linearGradient></defs>
    <path fill="url(#wall)" d="M0 0H${width}V${height}H0Z"/>
    <g transform="translate(${x} ${y}) scale(${scale})">
      <ellipse cy="-150" rx="330" ry="270" fill="url(#lamp)"/><ellipse cy="196" rx="${360 * spread}" ry="262" fill="url(#board)"/>
      ${table(banner, spread)}</g>
    ${language ? drawText(banner, language, width, height) : ''}`;
}
