/*
 * Computes where each bubble of the ring is and how large it is. A position is a single number,
 * the rate, which `placeAt` converts to pixels for the current window; each node stores its rate
 * and the resulting style. `initNodes` assigns the starting places, and callers then turn the ring
 * by passing the same difference to every node.
 */
import { Easing } from 'react-native';
import type { Brand, BrandSwitchConfig } from './config';

/**
 * Keeps rates to thousandths, so that floating-point remainders don't defeat the exact comparisons
 * in `placeAt`.
 */
export const roundRate = (rate: number) => Math.round(rate * 1000) / 1000;

/** Places on the ring, a quarter apart: 0 and 1 are the ends of the arc, 0.5 is its middle, and 1.25 is not visible. */
const SLOTS = [0.5, 0.25, 0.75, 1, 0, 1.25];
/**
 * The same place as `LAST`, one full turn earlier.
 */
const FIRST = -0.25;
const LAST = 1.25;
/**
 * Six places, a quarter apart.
 */
const ROUND = 1.5;

interface Place {
  x: number;
  y: number;
  size: number;
}

const ease = Easing.bezier(0.54, 0.23, 0.58, 0.44);
const interpolate = (from: number, to: number, share: number) => Math.trunc((to - from) * share + from);

function placeAt(rate: number, { canvas: { left, top, width } }: BrandSwitchConfig): Place {
  const end = { x: left, y: top, size: 30 };
  const middle = { x: width / 2, y: 129, size: 75 };
  const outerLeft = { x: -25, y: top - 15, size: 25 };
  const innerLeft = { x: -10, y: top, size: 25 };
  if (rate === 1) return { ...end, x: 2 * middle.x };
  if (rate === LAST) return { x: width + 15, y: top - 15, size: 30 };
  if (rate === FIRST) return outerLeft;
  if (rate < 0 || rate > 1) {
    const share = 4 * (rate < 0 ? rate : rate - 1);
    return {
      x: interpolate(outerLeft.x, innerLeft.x, share),
      y: interpolate(outerLeft.y, innerLeft.y, share),
      size: innerLeft.size,
    };
  }
  // Rises from 0 at the ends to 1 in the middle. Rates of 0.25 and 0.75 both give 0.5, so they
  // share a height and size, and their x is mirrored.
  const height = rate <= 0.5 ? 2 * rate : 2 - 2 * rate;
  const share = ease(height);
  const x = (middle.x - end.x) * share + end.x;
  return {
    x: Math.trunc(rate <= 0.5 ? x : 2 * middle.x - x),
    y: interpolate(end.y, middle.y, height),
    size: interpolate(end.size, middle.size, share),
  };
}

/** One bubble on the ring. */
export function VirtualNode(key: string, src: Brand['src'], index: number, config: BrandSwitchConfig) {
  const node = {
    key,
    src,
    rate: SLOTS[index] ?? LAST,
    style: { width: 0, height: 0, top: 0, left: 0 },
    // Assigns a new style object instead of changing the old one, so arrays that hold earlier
    // styles keep their values.
    compute() {
      const { x, y, size } = placeAt(node.rate, config);
      Object.assign(node, { style: { width: size, height: size, top: y - size / 2, left: x - size / 2 } });
    },
    // Wraps at most once, so a difference must be less than a full turn. A bubble at exactly 1.25
    // or -0.25 stays there.
    addDiffRate(diff: number) {
      const rate = node.rate + diff;
      node.rate = roundRate(rate > LAST ? rate - ROUND : rate < FIRST ? rate + ROUND : rate);
      node.compute();
    },
    getDistanceForCenter: () => Math.abs(0.5 - node.rate),
  };
  node.compute();
  return node;
}
export type BrandNode = ReturnType<typeof VirtualNode>;

/** Puts the selected shop in the middle, and fills all places on the ring. */
export function initNodes(config: BrandSwitchConfig, chosen?: string) {
  // A copy, because the swap below would otherwise reorder the list that all configurations share.
  const brands = [...config.brands];
  const index = brands.findIndex(({ name }) => name === chosen);
  const first = brands[0];
  const chosenBrand = brands[index];
  // Skipped when nothing is chosen (-1) or the shop is already first (0).
  if (index > 0 && first && chosenBrand) [brands[0], brands[index]] = [chosenBrand, first];
  // Five shops leave one place free, which the first shop fills again.
  const all = [...brands, ...brands.slice(0, SLOTS.length - brands.length)];
  return all.map(({ name, src }, index) => VirtualNode(name, src, index, config));
}
