const PREFIX = 'ZUVAR';

/** The order number that the shopper sees. Accepts an order's code or the number itself. */
export const orderNumberOf = (code = '') => code.replace(PREFIX, '');
export const orderCodeOf = (number: string) => PREFIX + orderNumberOf(number);
