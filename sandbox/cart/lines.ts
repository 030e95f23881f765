import type { Context } from 'hono';
import { stripBpPrefix, findProduct, type Product } from '../product/catalogue';
import { canDeliver, freeItemsOf, setLine, type Cart } from './carts';

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
/** Registers a route for one cart. The cart exists and belongs to the caller. */
export type Register = (
  method: Method,
  path: string,
  handle: (c: Context, cart: Cart) => Response | Promise<Response>,
) => void;

export const refuse = (c: Context, ...errors: { msgCode: string; message?: string }[]) =>
  c.json({ errors: errors.map((error) => ({ message: `Refused (${error.msgCode})`, ...error })) }, 400);

interface Wanted {
  product?: { code?: string };
  entryNumber?: number;
  quantity?: number;
  donationQuantity?: number;
}
/** Higher quantities of one product are treated as a mistake. */
const TOO_MANY = 99;

const productOf = (cart: Cart, { entryNumber = -1, product }: Wanted) =>
  cart.lines[entryNumber]?.product ?? findProduct(product?.code ?? '');

/** Sets a product's line, or adds to it, and returns the result. */
export function changeCartLine(
  cart: Cart,
  product: Product,
  { quantity = 0, donationQuantity }: Wanted,
  adds: boolean,
) {
  const lineBefore = cart.lines.find((line) => line.product === product);
  const existingLine = adds ? lineBefore : undefined;
  // A new total includes the free items that the line has so far.
  const free = lineBefore && !adds ? freeItemsOf(lineBefore) : 0;
  const { line, statusCode, quantityAdded } = setLine(cart, product, {
    quantity: Math.max(0, quantity - free) + (existingLine?.quantity ?? 0),
    donation: donationQuantity === undefined ? undefined : donationQuantity + (existingLine?.donation ?? 0),
  });
  return {
    statusCode,
    quantity: line.quantity + freeItemsOf(line) + line.donation,
    quantityAdded,
    totalItems: statusCode === 'success' ? cart.lines.length : undefined,
    entry: {
      entryNumber: cart.lines.indexOf(line),
      purchasedQuantity: line.quantity + freeItemsOf(line),
      product: { code: stripBpPrefix(product.code), zuduPrice: { value: product.price } },
    },
  };
}

/** Changes to a single line are sent as forms, but a changed donation as JSON. */
async function readBody(c: Context): Promise<Wanted> {
  if (c.req.header('Content-Type')?.includes('json')) return c.req.json();
  const form = new URLSearchParams(await c.req.text());
  const readNumber = (name: string) => (form.has(name) ? Number(form.get(name)) : undefined);
  return {
    product: { code: form.get('code') ?? '' },
    quantity: readNumber('qty'),
    donationQuantity: readNumber('donationQty'),
  };
}

export function cartLineRoutes(on: Register) {
  const changeSeveralLines = (isAddition: boolean) => async (c: Context, cart: Cart) => {
    const { orderEntries = [] } = await c.req.json<{ orderEntries?: Wanted[] }>();
    // Line numbers refer to the cart at the time of the request; removals among the changes shift the lines after them.
    const changes = orderEntries.flatMap((wanted) => {
      const product = productOf(cart, wanted);
      return product ? [{ product, wanted }] : [];
    });
    if (changes.some(({ wanted }) => (wanted.quantity ?? 0) > TOO_MANY))
      return c.json({ errorCode: '2400001', errorMessage: 'Too many of one product' });
    if (isAddition && changes.some(({ product }) => !canDeliver(cart, product)))
      return c.json({ errorCode: '2400003', errorMessage: 'Not with this way of delivery' });
    return c.json({
      cartModifications: changes.map(({ product, wanted }) => changeCartLine(cart, product, wanted, isAddition)),
    });
  };
  on('POST', '/entries/batch', changeSeveralLines(true));
  on('PATCH', '/entries/batch', changeSeveralLines(false));

  const changeSingleLine = (isAddition: boolean) => async (c: Context, cart: Cart) => {
    const wantedLine = await readBody(c);
    const number = c.req.param('number');
    const product = number ? cart.lines[Number(number)]?.product : productOf(cart, wantedLine);
    return product ? c.json(changeCartLine(cart, product, wantedLine, isAddition)) : refuse(c, { msgCode: 'E110002' });
  };
  on('POST', '/entries', changeSingleLine(true));
  on('PATCH', '/entries/:number', changeSingleLine(false));
  on('DELETE', '/entries/:number', (c, cart) => {
    cart.lines = cart.lines.filter((_, number) => number !== Number(c.req.param('number')));
    return c.json({});
  });
}
