/*
 * Checks the scroll offset of a category bar, the search for the alcohol module in a JSON string,
 * and the entries and first icon that a bar gets.
 */
import { expect, it } from 'vitest';
import { categoryBarEntries, getCategoryBarOffset, hasAlcoholModule } from './categoryBar';

// Tile 5 of 10 in a width of 390 gives 5 * 114 - (390 - 114) / 2 = 432. Tile 9 would give 888, but
// the row ends at 1140 - 390 = 750.
it.each([
  [390, 10, 0, 0],
  [390, 10, 1, 0],
  [390, 10, 5, 432],
  [390, 10, 9, 750],
  [411, 5, 2, 79.5],
  [800, 5, 4, 0],
])('width %i, %i tiles: centres tile %i with the offset %d', (viewportWidth, categoryCount, activeIndex, x) =>
  expect(getCategoryBarOffset({ viewportWidth, categoryCount, activeIndex, itemWidth: 114 })).toBe(x),
);

// Broken JSON, an empty string, null items and a lone object all give false instead of throwing.
it.each([
  ['[{"id":"x"},{"id":"alcoholModule"}]', true],
  ['[null]', false],
  ['{"id":"alcoholModule"}', false],
  ['{bad', false],
  ['', false],
  [undefined, false],
])('finds the alcohol warning in the modules %s: %s', (configJson, hasWarning) =>
  expect(hasAlcoholModule(configJson)).toBe(hasWarning),
);

const red = { categoryCode: '010101', name: 'Red', iconUrl: 'red.svg' };
it.each([
  ['a group', { level: 1 }, ['All', 'Red'], 'red.svg'],
  ['a group with a picture', { level: 1, iconUrl: 'wine.svg' }, ['All', 'Red'], 'wine.svg'],
  ['a department', { level: 1, isMainCategory: true }, ['Red'], 'red.svg'],
  ['the top level', { level: 0 }, ['Red'], 'red.svg'],
  ['a group without categories', { level: 1, categories: [] }, [], undefined],
])('offers the categories of %s', (_, listed, names, iconUrl) => {
  const entries = categoryBarEntries({ categories: [red], levelTwoCateCode: '0101', ...listed }, 'All');
  expect([entries.map(({ name }) => name), entries[0]?.iconUrl]).toEqual([names, iconUrl]);
});
