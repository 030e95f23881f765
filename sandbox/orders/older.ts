import type { Hono } from 'hono';
import { K7_SCHEMA } from '../../App/config/schemas';
import type { cartRecord } from '../cart/record';
import { languageOf } from '../language';
import { stripBpPrefix, findProduct } from '../product/catalogue';
import { productRecord } from '../product/record';
import data from './data.json';

type OrderedProduct = ReturnType<typeof cartRecord>['entries'][number]['product'];

/** A product of an order, in the format of the older pages. */
export const olderProductRecord = ({ code, name, images }: OrderedProduct) => ({
  itemCode: code,
  name,
  goodsIcon: images[0]?.url,
});

/** Older routes for orders. */
export function olderOrderRoutes(commerce: Hono) {
  const items = commerce.basePath(`${K7_SCHEMA}/item/v1.0.0/app`);
  items.get('/comment/labels', (c) => c.json({ success: true, data: data.ratingLabels[languageOf(c)] }));
  items.post('/comment', (c) => c.json({ success: true, data: {} }));
  items.get('/items/reorder', (c) => {
    const products = (c.req.query('itemCodes') ?? '').split(',').flatMap((code) => findProduct(code) ?? []);
    return c.json({
      success: true,
      data: products.map((product) => ({
        ...productRecord(product, languageOf(c)),
        itemCode: stripBpPrefix(product.code),
        stockStatus: product.stock,
      })),
    });
  });
}
