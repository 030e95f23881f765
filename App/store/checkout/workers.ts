import { workers as checks } from '../payment/checkOrder';
import { workers as methods } from '../payment/choosing/methods';
import { workers as orders } from '../payment/orderCart';
import { workers as loading } from './loading';
import { workers as offers } from './offers/sagas';

/** The workers that only the checkout needs. */
export const workers = { ...loading, ...methods, ...offers, ...checks, ...orders };
