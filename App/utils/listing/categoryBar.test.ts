import { expect, it } from 'vitest';
import { getCategoryBarOffset, hasAlcoholModule } from './categoryBar';

it.each([
  [390, 10, 0, 0],
  [390, 10, 1, 0],
  [390, 10, 5, 432],
  [390, 10, 9, 750],
  [411, 5, 2, 79.5],
  [800, 5, 4, 0],
])('on %i points with %i tiles brings number %i to the middle by %d', (viewportWidth, categoryCount, activeIndex, x) =>
  expect(getCategoryBarOffset({ viewportWidth, categoryCount, activeIndex, itemWidth: 114 })).toBe(x),
);

it.each([
  ['[{"id":"x"},{"id":"alcoholModule"}]', true],
  ['[null]', false],
  ['{"id":"alcoholModule"}', false],
  ['{bad', false],
  ['', false],
  [undefined, false],
])('reads the warning from the modules %s: %s', (configJson, hasWarning) =>
  expect(hasAlcoholModule(configJson)).toBe(hasWarning),
);
