/*
 * Imports from `store`, which is further up than `utils`, through the alias instead of a relative
 * path.
 */
import { first } from '@/store/one/first';

export const upwards = first;
