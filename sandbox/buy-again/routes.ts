import { K7_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { languageOf } from '../language';
import { products } from '../product/catalogue';
import { luck } from '../product/deals';
import { productRecord } from '../product/record';

/** What members have bought before; in this town they all like the same. */
const bought = products
  .filter(({ code, isOption }) => !isOption && luck(code, 'bought') < 0.05)
  .toSorted((a, b) => b.sold - a.sold);

export function buyAgain({ commerce }: Hosts) {
  commerce.basePath(K7_SCHEMA).get('/users/current/buyItAgain', (c) => {
    const { maxNoOfProducts, page, currentPage = page, pageSize = maxNoOfProducts } = c.req.query();
    const size = Number(pageSize) || 20;
    const first = (Number(currentPage) || 0) * size;
    return c.json({
      products: bought.slice(first, first + size).map((product) => productRecord(product, languageOf(c))),
      pagination: { currentPage: Number(currentPage) || 0, pageSize: size, totalResults: bought.length },
    });
  });
}
