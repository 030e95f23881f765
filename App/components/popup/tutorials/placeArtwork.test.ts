/*
 * Checks the place and size that buildTutorialImageStyle computes for a step's image, with a table
 * row for each case. The rows go through slot, as the component's pictures do, and list just the
 * properties that matter to them.
 */
import { expect, it } from 'vitest';
import { buildTutorialImageStyle, slot, type TutorialStep } from './placeArtwork';

type Options = Parameters<typeof slot>[2];
/**
 * The aspect ratio comes from these two numbers; 1 by 1 counts as unknown and gives a square.
 */
const drawn = (width: number, height: number) => ({ width, height }) as unknown as number;
const wide = drawn(200, 100);

// At the design width, where sizes are not scaled.
it.each<[string, number, number | undefined, TutorialStep, Options, object | undefined]>([
  ['in the header', wide, 232, 'step1', {}, { width: 375, height: 187.5, top: 10.25, left: 0 }],
  ['narrower than the area', drawn(100, 100), 200, 'step1', {}, { width: 200, height: 200, top: -12, left: 87.5 }],
  ['of unknown size', drawn(1, 1), 100, 'step1', {}, { width: 100, height: 100 }],
  ['in the middle', wide, 100, 'step3', { top: 'center', marginBottom: 10 }, { top: '50%', marginTop: -60 }],
  ['above the middle', wide, 100, 'step3', {}, { top: '50%', marginTop: -100 }],
  ['at a given height', wide, 100, 'step2', { top: 40, marginTop: 5 }, { top: 40, marginTop: 5 }],
  ['at the bottom', wide, 100, 'step2', { bottom: 30, marginBottom: 5, marginTop: 2 }, { bottom: 35, marginTop: 2 }],
  ['at a distance from the left', wide, 100, 'step2', { left: 20, marginLeft: 5, marginRight: 2 }, { left: 23 }],
  ['at a distance from the right', wide, 100, 'step2', { right: 20, marginLeft: 5, marginRight: 2 }, { right: 17 }],
  ['nowhere when it has no position', wide, undefined, 'step4', {}, undefined],
])('places an image %s', (_, source, height, step, options, place) => {
  // For the header row, 200 by 100 in 375 is 187.5 high, under the box's 232, so the top is -12 +
  // (232 - 187.5) / 2 = 10.25.
  const built = buildTutorialImageStyle(slot(source, height, options), 375, step);
  if (place) expect(built).toMatchObject(place);
  else expect(built).toBeUndefined();
});
