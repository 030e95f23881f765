import { K7_SCHEMA } from '../../App/config/schemas';
import type { Hosts } from '../app';
import { languageOf, type Language } from '../language';
import { products, type Product } from '../product/catalogue';
import { DAY, now } from '../clock';
import { luck } from '../product/deals';
import { productRecord } from '../product/record';

const daysSince = ({ code }: Product) => Math.ceil(luck(code, 'when') * 90);
/** What members have bought before, the latest first; in this town they all like the same. */
const bought = products
  .filter(({ code, isOption }) => !isOption && luck(code, 'bought') < 0.05)
  .toSorted((a, b) => daysSince(a) - daysSince(b));

const priceOf = ({ promotionPrice, price }: Product) => promotionPrice ?? price;
const orders: Readonly<Record<string, ((a: Product, b: Product) => number) | undefined>> = {
  bestOffer: (a, b) => priceOf(a) / a.price - priceOf(b) / b.price,
  'price-asc': (a, b) => priceOf(a) - priceOf(b),
  'price-desc': (a, b) => priceOf(b) - priceOf(a),
};

/** How much was bought of each category on the menu's second level. */
function categoryFacet(language: Language) {
  const counts = new Map<string, { code: string; name: string; count: number }>();
  for (const { categories } of bought) {
    const [, category] = categories;
    if (!category) continue;
    const { code } = category;
    counts.set(code, { code, name: category[language], count: (counts.get(code)?.count ?? 0) + 1 });
  }
  return { code: 'category', name: 'category', values: [...counts.values()] };
}

export function buyItAgain({ commerce }: Hosts) {
  commerce.basePath(K7_SCHEMA).get('/users/current/buyItAgain', (c) => {
    const { maxNoOfProducts, page, currentPage = page, pageSize = maxNoOfProducts, sort = '' } = c.req.query();
    const size = Number(pageSize) || 20;
    const first = (Number(currentPage) || 0) * size;
    const order = orders[sort.replaceAll(':', '')];
    const sorted = order ? bought.toSorted(order) : bought;
    return c.json({
      products: sorted.slice(first, first + size).map((product) => ({
        ...productRecord(product, languageOf(c)),
        lastPurchaseDate: new Date(now() - daysSince(product) * DAY),
      })),
      pagination: { currentPage: Number(currentPage) || 0, pageSize: size, totalResults: bought.length },
      facets: [categoryFacet(languageOf(c))],
    });
  });
}
