import type { Shelf } from '../catalogue';
import dairy from './dairy.json';

/** What stands where, by the code of the lowest category. */
export const shelves: Record<string, Shelf> = { ...dairy };
