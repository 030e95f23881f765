/*
 * Checks the shorthand builders for spacing, borders and flex, and also the font lookup and the
 * screen size of the neighbouring modules. The tests compare whole objects, so an unexpected value
 * fails them as well as a wrong one.
 */
import { expect, it } from 'vitest';
import { font } from './Fonts';
import { DynamicStyle } from './Metrics';
import { border, flex, margin, padding } from './StyleHelpers';

it('expands one to four values like the CSS shorthand, and sets nothing for any other number', () => {
  expect(margin(8)).toEqual({ marginTop: 8, marginRight: 8, marginBottom: 8, marginLeft: 8 });
  expect(margin(0, 16)).toEqual({ marginVertical: 0, marginHorizontal: 16 });
  expect(padding(1, 2, 3)).toEqual({ paddingTop: 1, paddingHorizontal: 2, paddingBottom: 3 });
  expect(padding(1, 2, 3, 4)).toEqual({ paddingTop: 1, paddingRight: 2, paddingBottom: 3, paddingLeft: 4 });
  // Zero and five values match no list of sides, so the result is an empty object, which changes
  // nothing when spread into a style.
  expect([margin(), margin(1, 2, 3, 4, 5)]).toEqual([{}, {}]);
});

it('parses a CSS border, with its width as a number', () => {
  expect(border('1 solid #E6E7E8')).toEqual({ borderWidth: 1, borderStyle: 'solid', borderColor: '#E6E7E8' });
});

it('defaults to a row that is aligned to the start', () => {
  expect(flex('column')).toEqual({ flexDirection: 'column', alignItems: 'flex-start', justifyContent: 'flex-start' });
  // An empty string skips the direction, so that later arguments can be given while it stays at
  // row.
  expect(flex('', 'center', 'space-between')).toEqual({
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  });
});

it('accepts a space or hyphen in font names, and uses the platform default for unknown ones', () => {
  expect(font('Roboto Regular')).toEqual({ fontFamily: 'Roboto-Regular' });
  for (const unknown of ['Roboto_Regular', 'Roboto-Normal', 'Rubik']) expect(font(unknown)).toEqual({});
});

it('returns the same screen size in portrait and landscape', () => {
  const upright = { screenWidth: 400, screenHeight: 800 };
  // The shorter side counts as the width, whichever way the device is held.
  expect([DynamicStyle({ width: 400, height: 800 }), DynamicStyle({ width: 800, height: 400 })]).toEqual([
    upright,
    upright,
  ]);
});
