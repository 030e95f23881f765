import { expect, it } from 'vitest';
import {
  computeHomeScrollAnchor,
  proportionalHomeScrollOffset,
  resolveHomeScrollAnchor,
  resolveHomeScrollTarget,
} from './scrollAnchor';

const rows = [100, 200, 300];
const START = 287;

it.each([
  ['in the second row', 450, rows, { index: 1, fraction: 0.315 }],
  ['in the header', START, rows, null],
  ['below all rows', START + 600, rows, null],
  ['after a row that has not been rendered', 450, [100, undefined, 300], null],
  ['past rows without any height', 387, [100, 0, 300], { index: 2, fraction: 0 }],
])('finds the row under the header: %s', (_, y, heights, anchor) => {
  expect(computeHomeScrollAnchor(y, START, heights)).toEqual(anchor);
  if (anchor) expect(resolveHomeScrollAnchor(anchor, START, heights)).toBe(y);
});

it.each([
  ['the same content, though the rows above have grown', { index: 1, fraction: 0.5 }, [300, 200, 900], 573, true],
  ['no further than the end of the page', { index: 2, fraction: 0.9 }, [900, 900, 900], 1500, true],
  ['a similar position while rows above are missing', { index: 2, fraction: 0.5 }, [100], 750, false],
  ['a similar position when no row was under the header', null, rows, 750, false],
])('scrolls back to %s', (_, anchor, heights, offset, exact) => {
  const saved = { offset: 900, maxOffset: 1800, anchor };
  expect(resolveHomeScrollTarget(saved, START, heights, 1500, 114)).toEqual({ offset, exact });
});

it('restores the exact position of a page that was hardly scrolled', () => {
  const saved = { offset: 120, maxOffset: 1800, anchor: null };
  expect(resolveHomeScrollTarget(saved, START, [], 90, 114)).toEqual({ offset: 90, exact: true });
});

it('keeps the offset of a page that could not scroll', () => {
  expect(proportionalHomeScrollOffset({ offset: 40, maxOffset: 0, anchor: null }, 500)).toBe(40);
});
