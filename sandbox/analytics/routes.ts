/*
 * Answers the app's analytics and recommendation requests on the `app` host. Click-stream events
 * need a token that the token route has issued earlier, while the recommendation paths are guarded
 * by middleware that compares an API key with the settings. The recommended products, the search
 * keywords and the image search results all come from one ranking of the catalogue by `sold`. Only
 * the browsing history route also looks at the member and their purchase history, to decide
 * whether to return products at all.
 */
import { randomUUID } from 'node:crypto';
import { APP_SCHEMA } from '../../App/config/schemas';
import settings from '../../settings.json';
import type { Members } from '../account/members';
import type { Hosts } from '../app';
import type { Language } from '../language';
import type { PurchaseHistory } from '../orders/purchaseHistory';
import { stripBpPrefix, products } from '../product/catalogue';

const ROW_LENGTH = 10;
const KEYWORD_COUNT = 6;

/** The servers for click-stream analytics and recommendations. They accept events, but store none. */
export function analyticsRoutes({ app }: Hosts, members: Members, purchaseHistory: PurchaseHistory) {
  // Shared by the two click-stream routes: events are accepted only with a token that this same
  // sandbox has issued.
  const tokens = new Set<string>();
  app.post('/click-stream/token', async (c) => {
    const { grant_type, client_id } = await c.req.json<Record<string, unknown>>();
    if (grant_type !== 'client_credentials' || !client_id) return c.json({ error: 'invalid_client' }, 400);
    const token = randomUUID();
    tokens.add(token);
    return c.json({ token_type: 'Bearer', access_token: token, expires_in: 3600 });
  });
  app.post('/click-stream/events', (c) =>
    tokens.has(c.req.header('Authorization')?.replace('Bearer ', '') ?? '') ? c.json({}) : c.json({}, 401),
  );

  app.get('/e/s/s2s/', (c) => c.text(''));
  app.get(`${APP_SCHEMA}/network/sourceAddress`, (c) => c.json({ data: '127.0.0.1' }));

  const isValidKey = (key?: string) => key === settings.recommendationKey.test;
  // A category without products, or no category, falls back to the whole catalogue, so a row is
  // not left empty by an unknown code. Options are left out in both cases.
  const bestSellers = (category?: string) => {
    const inCategory = products.filter((one) => !one.isOption && one.categories.some(({ code }) => code === category));
    return (inCategory.length ? inCategory : products.filter((one) => !one.isOption))
      .toSorted((a, b) => b.sold - a.sold)
      .slice(0, ROW_LENGTH);
  };
  const withRecommendationId = (more: object) => ({ recommendation_id: randomUUID(), ...more });
  // Hono runs handlers in the order of registration, so this check has to stay above the routes
  // that it guards.
  for (const path of ['/ai/v3/*', '/kf/*'])
    app.use(path, async (c, next) => (isValidKey(c.req.header('apikey')) ? next() : c.json({}, 401)));

  app.post('/kf/v7/tracking/zuvar/events', (c) => c.json({}));
  app.get('/ai/v3/prodrecomm/:kind/zuvar/category/:category', (c) =>
    c.json(withRecommendationId({ products: bestSellers(c.req.param('category')).map(({ code }) => ({ code })) })),
  );
  app.post('/ai/v3/personalizedProductRecommendation/browsingHistory/zuvar', async (c) => {
    const { category_code, memberNumber } = await c.req.json<{ category_code?: string; memberNumber?: string }>();
    const member = members.findByNumber(memberNumber);
    // Without a member, or without goods in their history, the answer is an empty list instead of
    // the general best sellers.
    const hasLooked = member && purchaseHistory.goodsOf(member).length > 0;
    const viewedProducts = hasLooked
      ? bestSellers(category_code).map(({ code }) => ({ base_product: stripBpPrefix(code) }))
      : [];
    return c.json(withRecommendationId({ products: viewedProducts }));
  });
  app.post('/ai/v3/gys/zuvar', (c) => {
    // Duplicate names are removed before the cut: ten products with eight different names give six
    // keywords, but ten with four names give only four.
    const keywords = (language: Language) =>
      [...new Set(bestSellers().map(({ name }) => name[language]))].slice(0, KEYWORD_COUNT);
    return c.json(
      withRecommendationId({ reference_keyword_en: keywords('EN'), reference_keyword_zh_hk: keywords('ZT') }),
    );
  });
  app.post('/ai/v3/imageSearch/lmtk', (c) =>
    c.json({ top_10_similar_product_code: bestSellers().map(({ code }) => stripBpPrefix(code)) }),
  );
}
