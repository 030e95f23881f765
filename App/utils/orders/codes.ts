const PREFIX = 'ZUVAR';

/** The number that the shopper reads, of an order's code or of the number itself. */
export const orderNumberOf = (code = '') => code.replace(PREFIX, '');
export const orderCodeOf = (number: string) => PREFIX + orderNumberOf(number);
