import type { Context } from 'hono';
import { storeOf } from '../delivery/stores';
import { languageOf } from '../language';
import { stripBpPrefix, type Product } from '../product/catalogue';
import { deliveryOptionsOf } from '../product/record';
import { canDeliver, deliveryModeOf, type Cart, type Line } from './carts';
import { refuse, type Register } from './lines';
import { removedEntryRecords } from './record';

const NOT_IN_STOCK = 'E110001';
const TOO_FEW = 'E110023';
const NOT_THIS_WAY = 'E110032';

/**
 * Whether a product is available on the cart's pick-up date. There are two dates: one for the store's own stock, one
 * for goods from the warehouse.
 */
const isAvailableOnDate = (cart: Cart, product: Product) => {
  const type = cart.mode.type === 'PICKUP_MIXED' ? 'PICKUP_IN_STORE' : cart.mode.type;
  const { modes } = deliveryOptionsOf(product);
  return canDeliver(cart, product) && (!modes.length || modes.includes(type));
};

const reasonFor = (cart: Cart, { product }: Line) => {
  if (product.stock === 0) return NOT_IN_STOCK;
  return isAvailableOnDate(cart, product) ? undefined : NOT_THIS_WAY;
};

/**
 * Removes products that are not available with the cart's delivery method, restores those that are, and reduces
 * quantities to the stock.
 */
function checkStock(cart: Cart) {
  const shortened = cart.removed.filter(({ reason }) => reason === TOO_FEW);
  const back = cart.removed.flatMap(({ reason, line }) => (reason === TOO_FEW ? [] : [line]));
  const wantedLines = [
    ...cart.lines,
    ...back.filter(({ product }) => !cart.lines.some((line) => line.product === product)),
  ];
  const shortLines = wantedLines.filter((line) => !reasonFor(cart, line) && line.quantity > line.product.stock);
  cart.removed = [
    ...wantedLines.flatMap((line) => {
      const reason = reasonFor(cart, line);
      return reason ? [{ line, reason, before: line.quantity }] : [];
    }),
    ...shortened.filter(({ line }) => cart.lines.includes(line) && line.quantity === line.product.stock),
    ...shortLines.map((line) => ({ line, reason: TOO_FEW, before: line.quantity })),
  ];
  for (const line of shortLines) line.quantity = line.product.stock;
  cart.lines = wantedLines.filter((line) => !reasonFor(cart, line));
}

/** The two kinds of pick-up: from the store's own stock, and from the warehouse. */
const PICKUPS = ['PICKUP_EXPRESS', 'PICKUP_MIXED'];

function stockOf(cart: Cart) {
  const all = [...cart.lines, ...cart.removed.flatMap(({ line }) => (cart.lines.includes(line) ? [] : [line]))];
  return PICKUPS.map((deliveryMode) => {
    const mode = { ...cart.mode, type: deliveryMode };
    const lines = all.filter(({ product }) => product.stock > 0 && isAvailableOnDate({ ...cart, mode }, product));
    return {
      deliveryMode,
      avaliableItemQty: lines.reduce((sum, { quantity, product }) => sum + Math.min(quantity, product.stock), 0),
      productCodes: lines.map(({ product }) => stripBpPrefix(product.code)).join(','),
    };
  });
}

export function fulfilmentRoutes(on: Register) {
  const sendFulfilment = (c: Context, cart: Cart) => c.json({ stockFulfilmentList: stockOf(cart) });
  on('GET', '/stockFulfillment', sendFulfilment);
  on('PUT', '/stockFulfillment', async (c, cart) => {
    const { deliveryModeId, updateMode, storeId } = await c.req.json<{
      deliveryModeId?: string;
      updateMode?: boolean;
      storeId?: string;
    }>();
    const mode = (updateMode && deliveryModeOf(deliveryModeId)) || cart.mode;
    const store = storeOf(storeId) ?? cart.store;
    if (mode.type.startsWith('PICKUP') && !store) return refuse(c, { msgCode: 'E110030' });
    Object.assign(cart, { mode, store });
    checkStock(cart);
    return sendFulfilment(c, cart);
  });
  on('POST', '/entries/remove', async (c, cart) => {
    const { removeAll, removedCartEntries } = await c.req.json<{
      removeAll?: boolean;
      removedCartEntries?: { productCode?: string }[];
    }>();
    const codes = removedCartEntries?.map(({ productCode }) => productCode) ?? [];
    cart.removed = cart.removed.filter(({ line }) => !removeAll && !codes.includes(stripBpPrefix(line.product.code)));
    return c.json({ removedCartEntries: removedEntryRecords(cart, languageOf(c)) });
  });
}
