import { workers as choosing } from './choosing/paymentMode';
import { workers as leaving } from './leavePayment';
import { workers as returning } from './paymentReturn';
import { workers as looking } from './pollPayment';

/** The workers that are needed from the start. The others are loaded with the checkout's workers. */
export const workers = { ...choosing, ...leaving, ...looking, ...returning };
