/*
 * Closes the cycle with first.ts, and must be reported as well.
 */
import { first } from '@/store/one/first';

export const second = () => first;
