import { describe, expect, it } from 'vitest';
import { getHeroBannerLayout } from '@/components/theme/ResponsiveLayout';
import { carouselLayout, copiesInView, swipeDirection } from './carouselLayout';

const phone = getHeroBannerLayout(400, 400, false);
const tablet = getHeroBannerLayout(768, 768, true);
const wide = getHeroBannerLayout(1200, 1200, true);

describe.each([
  ['phone', phone, 3],
  ['tablet', tablet, 3],
  // There, the banner for all deals is fully visible beside the last one.
  ['wide window', wide, 2],
])('on a %s', (_, layout, count) => {
  const { cards, trailing, stops, length } = carouselLayout(layout, 2, true);
  const left = (place: { left: number } | undefined, stop = stops.at(-1)) => (place?.left ?? 0) - (stop?.offset ?? 0);

  it('centres each banner, and shows the last one beside the banner for all deals', () => {
    const inset = (layout.viewportWidth - layout.cardWidth) / 2;
    expect(left(cards[0], stops[0])).toBeCloseTo(inset);
    expect(stops.map(({ index, isComposite }) => [index, isComposite])).toEqual(
      [
        [0, false],
        [1, false],
        [1, true],
      ]
        .slice(0, count - 1)
        .concat([[1, true]]),
    );
    const right = left(trailing) + (trailing?.width ?? 0);
    expect(right).toBeLessThanOrEqual(layout.viewportWidth);
    expect(left(trailing)).toBeCloseTo(left(cards[1]) + layout.cardWidth + 8);
  });

  it('places the first banner after them without an overlap', () => {
    expect((cards[0]?.left ?? 0) + length).toBeGreaterThan((trailing?.left ?? 0) + (trailing?.width ?? 0));
  });
});

it('repeats a banner at the other end of the ring only where that end is visible', () => {
  const { cards, length } = carouselLayout(phone, 3, false);
  const rounds = cards.map((card) => copiesInView(card, length, phone.viewportWidth));
  expect(rounds).toEqual([[0, 1], [0], [0]]);
  const beside = carouselLayout(tablet, 3, false);
  expect(beside.cards.map((card) => copiesInView(card, beside.length, 768))).toEqual([
    [0, 1],
    [0, 1],
    [-1, 0],
  ]);
});

it.each([
  [-9, 0, 1],
  [9, 0, -1],
  [-8, -2000, 0],
  [8, 0, 0],
  [-120, 900, 0],
  [-120, -900, 1],
])('a swipe of %d points that ends at speed %d turns by %d', (dx, velocity, turn) => {
  expect(swipeDirection(dx, velocity)).toBe(turn);
});
