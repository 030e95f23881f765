import type { Hono } from 'hono';
import { languageOf, type Language } from '../language';
import { findProduct, type Product } from './catalogue';
import { DAY, localTime, now } from '../clock';
import { productRecord } from './record';
import data from './reviews.json';
import { reviewsOf, type Review } from './reviews';

interface Written {
  comment?: string;
  rating?: number | string;
  alias?: string;
}

/** The platform refuses with status 200. */
const TOO_SHORT = { errorCode: 'E190001', errorMessage: 'Please write a little more.' };
const isTooShort = ({ comment = '' }: Written) => comment.trim().length < 3;

const reviewRecord = ({ isAnswered, date, ...review }: Review, language: Language) => ({
  ...review,
  date: localTime(date),
  replies: isAnswered ? [{ reply: data.reply[language], creationTime: localTime(date + DAY) }] : [],
});

/** What shoppers write, kept until the server stops. */
export function reviewing(shop: Hono) {
  const added = new Map<Product, Review[]>();
  const add = (product: Product, { comment = '', rating, alias = '' }: Written) => {
    const review = {
      id: `new${now()}`,
      alias,
      comment,
      rating: Number(rating),
      date: now(),
      isAnswered: false,
    };
    added.set(product, [review, ...(added.get(product) ?? [])]);
    return review;
  };

  shop.get('/products/:code/paginatedReviews', (c) => {
    const product = findProduct(c.req.param('code'));
    const all = product ? [...(added.get(product) ?? []), ...reviewsOf(product)] : [];
    const page = Number(c.req.query('currentPage')) || 0;
    const pageSize = Number(c.req.query('pageSize')) || 20;
    const totalPages = Math.ceil(all.length / pageSize);
    return c.json({
      reviews: all.slice(page * pageSize, (page + 1) * pageSize).map((review) => reviewRecord(review, languageOf(c))),
      pagination: { page, totalPages, totalCount: all.length, hasNext: page < totalPages - 1 },
    });
  });

  shop.post('/products/:code/reviews', async (c) => {
    const product = findProduct(c.req.param('code'));
    const written: Written = Object.fromEntries(new URLSearchParams(await c.req.text()));
    if (!product) return c.notFound();
    return c.json(isTooShort(written) ? TOO_SHORT : reviewRecord(add(product, written), languageOf(c)));
  });

  /** What the member bought, with the review once there is one. */
  const bought = Object.entries(data.purchases).flatMap(([orderId, codes]) =>
    codes.flatMap((code): { orderId: string; product: Product; review?: Review }[] => {
      const product = findProduct(code);
      return product ? [{ orderId, product }] : [];
    }),
  );
  const boughtRecord = ({ orderId, product, review }: (typeof bought)[number], language: Language) => ({
    orderId,
    product: productRecord(product, language),
    ...(review && reviewRecord(review, language)),
  });

  shop.get('/reviews', (c) => {
    const { isReviewed, page = '0', pageSize = '10' } = c.req.query();
    const list = bought.filter(({ review }) => Boolean(review) === (isReviewed === 'true'));
    const end = (Number(page) + 1) * Number(pageSize);
    return c.json({
      reviews: list.slice(end - Number(pageSize), end).map((item) => boughtRecord(item, languageOf(c))),
      pagination: { page: Number(page), hasNext: end < list.length, totalCount: list.length },
    });
  });
  shop.get('/reviews/order', (c) =>
    c.json({
      reviews: bought
        .filter(({ orderId, review }) => review && orderId === c.req.query('orderId'))
        .map((item) => boughtRecord(item, languageOf(c))),
    }),
  );
  shop.post('/reviews/order/:order', async (c) => {
    const { reviews = [] } = await c.req.json<{ reviews?: (Written & { productCode: string })[] }>();
    const orderId = c.req.param('order');
    // Stars alone are enough for what was bought in a store, and where there is no comment at all.
    const isCommented = ({ comment }: Written) => Boolean(comment) || (comment === '' && !orderId.startsWith('S'));
    if (reviews.some((written) => isCommented(written) && isTooShort(written))) return c.json(TOO_SHORT);
    for (const written of reviews) {
      const subject = findProduct(written.productCode);
      if (!subject) continue;
      const review = add(subject, written);
      const item = bought.find((known) => known.orderId === orderId && known.product === subject);
      if (item) item.review = review;
      else bought.push({ orderId, product: subject, review });
    }
    return c.json({});
  });
}
