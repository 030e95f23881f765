/*
 * Adds the single key `filter` to `Images`.
 */
import filter from './filter.svg';

export const filtersImages = { filter };
