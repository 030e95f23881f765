import { K7_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import data from './data.json';

const paid = new Map(Object.entries(data.payments));

/** Knows which payments were made in other apps, and ends each return with a page that says so, or why not. */
export function payments({ commerce }: Hosts) {
  commerce.post(`${K7_SCHEMA}/checkout/payment/:provider/return`, (c) => {
    const order = paid.get(c.req.query('payId') ?? '');
    return c.redirect(order ? `/checkout/orderConfirmation/${order}` : `/checkout?errorCode=${data.refusal}`, 303);
  });
  commerce.get('/checkout/*', (c) => c.html('Larchmart'));
  commerce.get('/checkout', (c) => c.html('Larchmart'));
}
