import { workers as choosing } from './choosing/paymentMode';
import { workers as leaving } from './leavePayment';
import { workers as looking } from './lookForPayment';
import { workers as returning } from './paymentReturn';

export const workers = { ...choosing, ...leaving, ...looking, ...returning };
