import {
  getHeroBannerTrailingLayout,
  HERO_BANNER_DUO_GAP as GAP,
  type HeroBannerLayout,
} from '@/components/theme/ResponsiveLayout';

/** A place at which the banners come to rest. */
export interface Stop {
  offset: number;
  /** The banner in front. */
  index: number;
  /** The last place of the ring shows all deals instead of a banner. */
  isComposite: boolean;
}
interface Place {
  left: number;
  width: number;
}

const TRAILING_SHARE = 0.32;

/**
 * Lays the banners side by side in a ring, so that the first follows the last. The banner of all deals, if there is one,
 * stands close behind the last and has a stop of its own, unless it is in full view already.
 */
export function heroTrack(layout: HeroBannerLayout, count: number, hasTrailing: boolean) {
  const { viewportWidth, pageWidth, cardWidth } = layout;
  const inset = (viewportWidth - cardWidth) / 2;
  const cards = Array.from({ length: count }, (_, index): Place => ({
    left: inset + index * pageWidth,
    width: cardWidth,
  }));
  const stops = cards.map((_, index): Stop => ({ offset: index * pageWidth, index, isComposite: false }));
  const last = stops.at(-1);
  if (!hasTrailing || !last) return { cards, stops, length: count * pageWidth };

  const { shift } = getHeroBannerTrailingLayout(layout);
  const composite = { ...last, offset: last.offset + shift, isComposite: true };
  const trailing: Place = { left: inset + last.offset + cardWidth + GAP, width: TRAILING_SHARE * pageWidth };
  return {
    cards,
    trailing,
    stops: shift > GAP ? [...stops, composite] : [...stops.slice(0, -1), composite],
    length: trailing.left + trailing.width + (pageWidth - cardWidth) - inset,
  };
}

/** How many extra rounds of the ring are drawn on each side, so that its ends never show. */
export const roundsInView = ({ left, width }: Place, length: number, viewportWidth: number) =>
  [-1, 0, 1].filter((round) => {
    const start = left + round * length;
    return start + width > 0 && start < length + viewportWidth;
  });

/** A finger moves a little even when it only taps. */
export const STILL = 8;
const RETURNING = 200;

/** Where a swipe leads: forward, back, or nowhere if the finger was moving back. */
export function turnOf(dx: number, velocity: number) {
  if (Math.abs(dx) <= STILL || -Math.sign(dx) * velocity > RETURNING) return 0;
  return dx < 0 ? 1 : -1;
}
