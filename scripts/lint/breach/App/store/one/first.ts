/*
 * Half of an import cycle with second.ts. Both are in the same room, so `directions` allows it,
 * and `no-cycle` must report it.
 */
import { second } from '@/store/two/second';

export const first = () => second;
