import { K7_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { languageOf } from '../language';
import { findProduct } from './catalogue';
import { productRecord } from './record';

export function products({ commerce }: Hosts) {
  const shop = commerce.basePath(K7_SCHEMA);

  shop.get('/products/:code', (c) => {
    const product = findProduct(c.req.param('code'));
    return c.json(product ? productRecord(product, languageOf(c)) : { errorMessage: 'APP_response_productNotFound' });
  });
}
