import type { CartEntry } from '@/services/cart/records';

/**
 * Whether the lines are unchanged. The store keeps the objects of unchanged lines, so comparing references is enough.
 */
export const areSameLines = (one: readonly CartEntry[] = [], other: readonly CartEntry[] = []) =>
  one === other || (one.length === other.length && one.every((line, at) => line === other[at]));
