import { workers as choosing } from './choosing/paymentMode';
import { workers as leaving } from './leavePayment';
import { workers as looking } from './lookForPayment';
import { workers as returning } from './paymentReturn';

/** Those that are needed from the start. The checkout's own workers bring the others with them. */
export const workers = { ...choosing, ...leaving, ...looking, ...returning };
