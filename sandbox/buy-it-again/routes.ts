import { K7_SCHEMA } from '../../App/config/schemas';
import type { Members } from '../account/members';
import type { Hosts } from '../app';
import { localTime } from '../clock';
import { languageOf, type Language } from '../language';
import type { PurchaseHistory } from '../orders/purchaseHistory';
import type { Product } from '../product/catalogue';
import { productRecord } from '../product/record';

const priceOf = ({ promotionPrice, price }: Product) => promotionPrice ?? price;
const orders: Readonly<Record<string, ((a: Product, b: Product) => number) | undefined>> = {
  bestOffer: (a, b) => priceOf(a) / a.price - priceOf(b) / b.price,
  'price-asc': (a, b) => priceOf(a) - priceOf(b),
  'price-desc': (a, b) => priceOf(b) - priceOf(a),
};

/** The number of products bought in each second-level category. */
function categoryFacet(bought: readonly Product[], language: Language) {
  const counts = new Map<string, { code: string; name: string; count: number }>();
  for (const { categories } of bought) {
    const [, category] = categories;
    if (!category) continue;
    const { code } = category;
    counts.set(code, { code, name: category[language], count: (counts.get(code)?.count ?? 0) + 1 });
  }
  return { code: 'category', name: 'category', values: [...counts.values()] };
}

export function buyItAgainRoutes({ commerce }: Hosts, members: Members, purchaseHistory: PurchaseHistory) {
  commerce.basePath(K7_SCHEMA).get(
    '/users/current/buyItAgain',
    members.only((c, member) => {
      const { maxNoOfProducts, page, currentPage = page, pageSize = maxNoOfProducts, sort = '' } = c.req.query();
      const size = Number(pageSize) || 20;
      const first = (Number(currentPage) || 0) * size;
      const purchases = purchaseHistory.goodsOf(member);
      const order = orders[sort.replaceAll(':', '')];
      const sorted = order ? purchases.toSorted((a, b) => order(a.product, b.product)) : purchases;
      return c.json({
        products: sorted.slice(first, first + size).map(({ product, time }) => ({
          ...productRecord(product, languageOf(c)),
          lastPurchaseDate: localTime(time),
        })),
        pagination: { currentPage: Number(currentPage) || 0, pageSize: size, totalResults: purchases.length },
        facets: [
          categoryFacet(
            purchases.map(({ product }) => product),
            languageOf(c),
          ),
        ],
      });
    }),
  );
}
