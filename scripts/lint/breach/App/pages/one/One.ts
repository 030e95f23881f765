/*
 * Breaks the rule that pages don't import each other, here by a relative path.
 */
import { Two } from '../two/Two';

export const One = Two;
