import { workers as goods } from './goodsSagas';
import { workers as keywords } from './keywordSagas';
import { workers as products } from './productSagas';

export const workers = { ...goods, ...keywords, ...products };
