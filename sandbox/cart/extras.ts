import { randomUUID } from 'node:crypto';
import type { Context, Hono } from 'hono';
import type { Members } from '../account/members';
import { checkoutOfferRoutes } from '../checkout/offers/routes';
import { languageOf } from '../language';
import { bundleItems } from '../product/bundles';
import { findProduct } from '../product/catalogue';
import { productRecord } from '../product/record';
import { addLines, type Line } from './carts';
import data from './data.json';
import { changeCartLine, refuse, type Register } from './lines';
import { entryRecord } from './record';

export const linesFrom = (wanted: Readonly<Record<string, number | undefined>>): Line[] =>
  Object.entries(wanted).flatMap(([code, quantity = 0]) => {
    const product = findProduct(code);
    return product ? [{ product, quantity, donation: 0 }] : [];
  });

/** Routes for everything in a cart besides its lines: sets, gifts and other offers, codes and payment. */
export function cartExtraRoutes(on: Register) {
  on('POST', '/bundles/:bundle', (c, cart) => {
    const bundlePieces = bundleItems(c.req.param('bundle') ?? '').map((piece) => ({ ...piece, donation: 0 }));
    if (bundlePieces.length === 0 || bundlePieces.some(({ product, quantity }) => product.stock < quantity))
      return refuse(c, { msgCode: 'E118001' });
    addLines(cart, bundlePieces);
    return c.json({});
  });

  on('PUT', '/freegifts/:code', async (c, cart) => {
    const { quantity = 0, promoNumber } = await c.req.json<{ quantity?: number; promoNumber?: string }>();
    const code = c.req.param('code') ?? '';
    if (!data.gifts.some((gift) => gift.promoNumber === promoNumber && gift.code === code))
      return refuse(c, { msgCode: 'E110002' });
    const [gift] = linesFrom({ [code]: quantity });
    const others = cart.gifts.filter(({ product }) => product !== gift?.product);
    cart.gifts = quantity && gift ? [...others, gift] : others;
    return c.json({});
  });

  checkoutOfferRoutes(on);

  on('GET', '/redemptionproducts', (c) =>
    c.json({
      products: linesFrom(Object.fromEntries(data.redemptions.map((code) => [code, 1]))).map(({ product }) =>
        productRecord(product, languageOf(c)),
      ),
    }),
  );
}

/** Shared lists, each a snapshot of a cart. */
export function sharedListRoutes(shop: Hono, on: Register, members: Members) {
  const lists = new Map<string, Line[]>();
  const refuseExpired = (c: Context) => refuse(c, { msgCode: 'E150123' });

  on('POST', '/sharelist', (c, cart) => {
    const shareId = randomUUID();
    lists.set(
      shareId,
      cart.lines.map((line) => ({ ...line })),
    );
    return c.json({ shareId });
  });
  on('POST', '/sharelist/:id', (c, cart) => {
    const shared = lists.get(c.req.param('id') ?? '');
    if (!shared) return refuseExpired(c);
    for (const { product, quantity, donation } of shared)
      changeCartLine(cart, product, { quantity, donationQuantity: donation }, true);
    return c.json({});
  });
  on('POST', '/sharelist/:id/wishlist/:wishlist', (c) =>
    lists.has(c.req.param('id') ?? '') ? c.json({}) : refuseExpired(c),
  );
  shop.get('/sharelist/:id', (c) => {
    const shared = lists.get(c.req.param('id'));
    if (!shared) return refuseExpired(c);
    const isMember = typeof members.caller(c) === 'object';
    const includeProductList = shared.map((line, number) => entryRecord(line, number, { isMember }, languageOf(c)));
    return c.json({ includeProductList, excludeProductList: [] });
  });
  return lists;
}
