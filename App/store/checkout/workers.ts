import { workers as methods } from '../payment/methods';
import { workers as loading } from './loading';
import { workers as offers } from './offers/sagas';
import { workers as placing } from './placing';

/** All that only the checkout asks for. */
export const workers = { ...loading, ...methods, ...offers, ...placing };
