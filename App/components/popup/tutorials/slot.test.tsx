/*
 * Checks where buildTutorialImageStyle puts a picture in an area 375 wide, and how large it
 * becomes. The table covers fitting, centring, given edges and margins; the last test covers
 * step4, which gets no style unless a position is set.
 */
import { expect, it } from 'vitest';
import type { Packaged } from '@/components/kit/image/Picture';
import { buildTutorialImageStyle, slot } from './slot';

/** As a browser gets it. */
const picture = (width: number, height: number) => ({ width, height }) as unknown as Packaged;
/**
 * Three times as wide as high: a box of 100 gives 300 by 100, with (375 - 300) / 2 = 37.5 on the
 * left.
 */
const wide = picture(300, 100);

it.each([
  ['across the top', slot(wide, 100), 'step1', { width: 300, height: 100, left: 37.5, top: -12, marginTop: 0 }],
  ['fitted into a low box', slot(wide, 50), 'step1', { width: 150, height: 50, left: 112.5, top: -12, marginTop: 0 }],
  ['fitted into a narrow one', slot(wide, 225), 'step1', { width: 375, height: 125, left: 0, top: 38, marginTop: 0 }],
  ['of unknown size, as a square', slot(undefined, 75), 'step1', { width: 75, height: 75, left: 150, top: -12 }],
  ['of no real size, as a square', slot(picture(1, 9), 75), 'step1', { width: 75, height: 75 }],
  [
    'in the middle, a little higher',
    slot(wide, 100, { top: 'center', marginBottom: 10 }),
    'step3',
    { top: '50%', marginTop: -60 },
  ],
  ['above the middle', slot(wide, 100), 'step3', { top: '50%', marginTop: -100 }],
  [
    'at the lower right',
    slot(wide, 100, { bottom: 5, right: 8, marginBottom: 3, marginRight: 2, marginLeft: 1 }),
    'step2',
    { bottom: 8, right: 9, marginTop: 0 },
  ],
  [
    'from the top left on',
    slot(wide, 100, { top: 20, bottom: 5, left: 8, marginTop: 4, marginLeft: 1 }),
    'step2',
    { top: 20, left: 9, marginTop: 4 },
  ],
])('places a picture %s', (_, place, step, expected) => {
  const style = buildTutorialImageStyle(place, 375, step);
  expect(style).toMatchObject(expected);
  // Exactly one edge per axis: the size is fixed, so a second edge could contradict it. An
  // undefined style fails too, as it has none.
  expect(['top', 'bottom'].filter((edge) => edge in (style ?? {}))).toHaveLength(1);
  expect(['left', 'right'].filter((edge) => edge in (style ?? {}))).toHaveLength(1);
});

it('leaves the last step without a picture, unless it is given a place', () => {
  expect(buildTutorialImageStyle(slot(wide), 375, 'step4')).toBeUndefined();
  // Zero is a place too, so a left of 0 has to bring a style.
  expect(buildTutorialImageStyle(slot(wide, undefined, { left: 0 }), 375, 'step4')).toMatchObject({ left: 0 });
});
