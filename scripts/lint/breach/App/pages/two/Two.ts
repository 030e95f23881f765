/*
 * Imports the other page only for a type, which `directions` allows, so no report is expected
 * here.
 */
import type { One } from '../one/One';

export const Two = 'two';
export type Both = typeof One;
