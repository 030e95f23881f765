import type { CartEntry } from '@/services/cart/records';

/** Whether nothing has changed between two readings of some lines: the store keeps the records of those that are as they were. */
export const sameLines = (one: readonly CartEntry[] = [], other: readonly CartEntry[] = []) =>
  one === other || (one.length === other.length && one.every((line, at) => line === other[at]));
