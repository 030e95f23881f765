/*
 * Merges the worker maps of the product sagas into one; for equal keys the later map wins.
 */
import { workers as categories } from './categorySagas';
import { workers as detail } from './detailSagas';
import { workers as lists } from './listSagas';
import { workers as page } from './pageSagas';
import { workers as stock } from './stockSagas';

export const workers = { ...categories, ...detail, ...lists, ...page, ...stock };
