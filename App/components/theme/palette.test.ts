/*
 * Checks that texts in the palette's colours are readable on the grounds listed for them, by the
 * contrast ratio of WCAG, whose minimum for normal text is 4.5.
 */
import { expect, it } from 'vitest';
import { palette } from './palette';

type Role = keyof typeof palette;

/**
 * Relative luminance, from 0 for black to 1 for white. It reads three pairs of hex digits after
 * the #, so colours must be written as #RRGGBB.
 */
function lightness(colour: string) {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) => {
    const part = Number.parseInt(colour.slice(at, at + 2), 16) / 255;
    return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}
function contrast(text: Role, ground: Role) {
  // Sorted, because the ratio divides the lighter by the darker, whichever of them is the text.
  const [dark = 0, light = 0] = [palette[text], palette[ground]].map(lightness).toSorted((one, other) => one - other);
  return (light + 0.05) / (dark + 0.05);
}

const grounds: readonly [ground: Role, ...texts: Role[]][] = [
  ['card', 'text', 'quietText', 'brand', 'price', 'offer', 'warning', 'alert'],
  ['page', 'text', 'quietText', 'brand', 'price', 'offer', 'warning', 'alert'],
  ['line', 'text', 'quietText'],
  ['fill', 'text', 'quietText'],
  ['brandTint', 'text', 'brand'],
  ['accent', 'text'],
  ['accentTint', 'text', 'quietText'],
  ['brand', 'onDark'],
  ['dark', 'onDark', 'accent'],
  ['offer', 'onDark'],
  ['alert', 'onDark'],
];
it.each(grounds)('has enough contrast for texts on %s', (ground, ...texts) => {
  expect(texts.filter((text) => contrast(text, ground) < 4.5)).toEqual([]);
});
