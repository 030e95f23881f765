/*
 * Checks the order of the shops, the pixel positions at the middle and ends of the arc, and the
 * wrap-around of a turning bubble.
 */
import { expect, it, vi } from 'vitest';

vi.mock('@/images', () => ({ Images: {} }));
// A linear curve is enough here, as the checked positions are at the middle and the ends.
vi.mock('react-native', () => ({ Easing: { bezier: () => (share: number) => share } }));
const { getBrandSwitchConfig } = await import('./config');
const { initNodes } = await import('./VirtualNode');

const ring = (chosen?: string) => initNodes(getBrandSwitchConfig(), chosen);

it('arranges the shops on the arc, with the selected one in the middle', () => {
  expect(ring().map(({ key, rate }) => [key, rate])).toEqual([
    ['Larchmart', 0.5],
    ['Tamber', 0.25],
    ['Fennick', 0.75],
    ['Vireo', 1],
    ['xxx', 0],
    ['Larchmart', 1.25],
  ]);
  expect(ring('Vireo').map(({ key }) => key)).toEqual(['Vireo', 'Tamber', 'Fennick', 'Larchmart', 'xxx', 'Vireo']);
  // Picks the bubbles at 0.5, 1 and 0.
  const [middle, , , right, left] = ring().map(({ style }) => style);
  expect([middle, right, left]).toEqual([
    { width: 75, height: 75, top: 129 - 37.5, left: 187 - 37.5 },
    { width: 30, height: 30, top: 37.5 - 15, left: 375 - 15 },
    { width: 30, height: 30, top: 37 - 15, left: -15 },
  ]);
});

// A full turn is 1.5, so 1.3 becomes -0.2 and -0.3 becomes 1.2.
it.each([
  [1.3, -0.2],
  [-0.3, 1.2],
  [0.7, 0.7],
])('a bubble moved to %s ends up at %s', (wanted, rate) => {
  const [node] = ring();
  node?.addDiffRate(wanted - 0.5);
  expect(node?.rate).toBe(rate);
});
