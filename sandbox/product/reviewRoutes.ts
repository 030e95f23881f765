import type { Hono } from 'hono';
import type { Members } from '../account/members';
import { DAY, localTime } from '../clock';
import { languageOf, type Language } from '../language';
import type { PurchaseHistory } from '../orders/purchaseHistory';
import { findProduct } from './catalogue';
import { productRecord } from './record';
import type { Review } from './reviews';
import data from './reviews.json';
import type { WrittenReviews, WrittenReview } from './writtenReviews';

interface Written {
  comment?: string;
  rating?: number | string;
  alias?: string;
}

/** The platform rejects reviews with status 200. */
const TOO_SHORT = { errorCode: 'E190001', errorMessage: 'Please write a little more.' };
const isTooShort = ({ comment = '' }: Written) => comment.trim().length < 3;

/** Reviews are public, so the record doesn't identify the member. */
const reviewRecord = ({ id, alias, rating, comment, isAnswered, date }: Review, language: Language) => ({
  id,
  alias,
  rating,
  comment,
  date: localTime(date),
  replies: isAnswered ? [{ reply: data.reply[language], creationTime: localTime(date + DAY) }] : [],
});

type Bought = Pick<WrittenReview, 'product' | 'orderId'>;
const boughtRecord = ({ product, orderId }: Bought, language: Language) => ({
  orderId,
  product: productRecord(product, language),
});
const ratedRecord = (review: WrittenReview, language: Language) => ({
  ...boughtRecord(review, language),
  ...reviewRecord(review, language),
});

/** Reviews of products, and the products that a member can still review. */
export function reviewRoutes(
  shop: Hono,
  members: Members,
  writtenReviews: WrittenReviews,
  purchaseHistory: PurchaseHistory,
) {
  const reviewFields = ({ comment = '', rating, alias = '' }: Written) => ({ comment, rating: Number(rating), alias });

  shop.get('/products/:code/paginatedReviews', (c) => {
    const product = findProduct(c.req.param('code'));
    const all = product ? writtenReviews.about(product) : [];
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
    const reviewForm: Written = Object.fromEntries(new URLSearchParams(await c.req.text()));
    if (!product) return c.notFound();
    return c.json(
      isTooShort(reviewForm)
        ? TOO_SHORT
        : reviewRecord(writtenReviews.add({ ...reviewFields(reviewForm), product }), languageOf(c)),
    );
  });

  shop.get(
    '/reviews',
    members.only((c, member) => {
      const { isReviewed, page = '0', pageSize = '10' } = c.req.query();
      const language = languageOf(c);
      const end = (Number(page) + 1) * Number(pageSize);
      const sendPage = <One>(all: readonly One[], record: (one: One, language: Language) => object) =>
        c.json({
          reviews: all.slice(end - Number(pageSize), end).map((one) => record(one, language)),
          pagination: { page: Number(page), hasNext: end < all.length, totalCount: all.length },
        });
      return isReviewed === 'true'
        ? sendPage(writtenReviews.by(member), ratedRecord)
        : sendPage(purchaseHistory.toRate(member), boughtRecord);
    }),
  );
  shop.get(
    '/reviews/order',
    members.only((c, member) => {
      const lines =
        purchaseHistory.purchasesOf(member).find(({ orderId }) => orderId === c.req.query('orderId'))?.lines ?? [];
      const reviews = writtenReviews
        .by(member)
        .filter((review) => lines.some(({ product }) => product === review.product));
      return c.json({ reviews: reviews.map((review) => ratedRecord(review, languageOf(c))) });
    }),
  );
  shop.post(
    '/reviews/order/:order',
    members.only(async (c, owner) => {
      const { reviews = [] } = await c.req.json<{ reviews?: (Written & { productCode: string })[] }>();
      const orderId = c.req.param('order') ?? '';
      // A rating without a comment is enough for purchases in a store, or if no comment field is sent.
      const isCommented = ({ comment }: Written) => Boolean(comment) || (comment === '' && !orderId.startsWith('S'));
      if (reviews.some((sent) => isCommented(sent) && isTooShort(sent))) return c.json(TOO_SHORT);
      for (const sent of reviews) {
        const product = findProduct(sent.productCode);
        if (product) writtenReviews.add({ ...reviewFields(sent), product, owner, orderId });
      }
      return c.json({});
    }),
  );
}
