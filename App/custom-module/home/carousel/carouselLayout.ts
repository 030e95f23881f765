import {
  getHeroBannerTrailingLayout,
  HERO_BANNER_DUO_GAP as GAP,
  type HeroBannerLayout,
} from '@/components/theme/ResponsiveLayout';

/** A position at which the carousel stops. */
export interface CarouselStop {
  offset: number;
  /** The current banner. */
  index: number;
  /** Whether the banner for all deals is visible as well, as it is at the last stop. */
  isComposite: boolean;
}
interface Place {
  left: number;
  width: number;
}

const TRAILING_SHARE = 0.32;

/**
 * Lays out the banners side by side in a ring, so that the first follows the last. The banner for all deals, if there
 * is one, comes directly after the last one and has its own stop, unless it is fully visible anyway.
 */
export function carouselLayout(layout: HeroBannerLayout, count: number, hasTrailing: boolean) {
  const { viewportWidth, pageWidth, cardWidth } = layout;
  const inset = (viewportWidth - cardWidth) / 2;
  const cards = Array.from({ length: count }, (_, index): Place => ({
    left: inset + index * pageWidth,
    width: cardWidth,
  }));
  const stops = cards.map((_, index): CarouselStop => ({ offset: index * pageWidth, index, isComposite: false }));
  const lastStop = stops.at(-1);
  if (!hasTrailing || !lastStop) return { cards, stops, length: count * pageWidth };

  const { shift } = getHeroBannerTrailingLayout(layout);
  const composite = { ...lastStop, offset: lastStop.offset + shift, isComposite: true };
  const trailing: Place = { left: inset + lastStop.offset + cardWidth + GAP, width: TRAILING_SHARE * pageWidth };
  return {
    cards,
    trailing,
    stops: shift > GAP ? [...stops, composite] : [...stops.slice(0, -1), composite],
    length: trailing.left + trailing.width + (pageWidth - cardWidth) - inset,
  };
}

/** The rounds of the ring in which a banner has to be rendered, so that the ends of the ring are never visible. */
export const copiesInView = ({ left, width }: Place, length: number, viewportWidth: number) =>
  [-1, 0, 1].filter((round) => {
    const start = left + round * length;
    return start + width > 0 && start < length + viewportWidth;
  });

/** A movement up to this length is a tap, not a swipe. */
export const TOUCH_SLOP = 8;
const RETURNING = 200;

/** The direction of a swipe: 1 for the next banner, -1 for the previous one, 0 for a tap or a finger moving back. */
export function swipeDirection(dx: number, velocity: number) {
  if (Math.abs(dx) <= TOUCH_SLOP || -Math.sign(dx) * velocity > RETURNING) return 0;
  return dx < 0 ? 1 : -1;
}
