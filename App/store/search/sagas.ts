import { workers as keywords } from './keywordSagas';
import { workers as products } from './productSagas';

export const workers = { ...keywords, ...products };
