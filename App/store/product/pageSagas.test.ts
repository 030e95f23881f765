/*
 * Checks the requests behind a product's page, from multi-buy tiers and stock to bundles and
 * reviews, through the app's store. Sagas answer through callbacks, which become promises here,
 * while the review endpoints return their result from `initiate`. Actions without callbacks are
 * followed by waiting until the store shows the expected state. The hook before each test resets
 * only `shop.failure`, so a test should not assume that the location or session is untouched.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { MultiBuy, ReviewPage, StockAvailability } from '@/services/product/pageRecords';
import { store } from '@/store';
import { openSandbox } from '../../../tests/sandbox';
import { authenticateStore } from '../../../tests/session';
import BaseActions from '../base/slice';
import { dispatchAsync } from '../dispatchAsync';
import { reviewEndpoints } from './reviewApi';
import GoodsReviewActions from './reviewSlice';
import GoodsActions from './slice';

const shop = openSandbox();
beforeEach(() => void (shop.failure = ''));

const goods = () => store.getState().goods;
const { dispatch } = store;

it('reads the multi-buy tiers of a product, however deeply they are nested', async () => {
  const tiers = await dispatchAsync<MultiBuy>((resolve) => GoodsActions.getGoodsDetailMultiBuy('102001', resolve));
  expect(tiers.zuduMemberMultiBuyDatas?.[0]?.quantity).toBe(1);
});

it('lists the nearest store first', async () => {
  const loadAvailability = () =>
    dispatchAsync<StockAvailability>((resolve) => GoodsActions.getProductStockAvailability('BP_301200', resolve));
  const numbers = ({ stores }: StockAvailability) => stores?.map(({ zuduStoreNumber }) => zuduStoreNumber);
  // Loaded before this test sets a location, to have the shop's own selection of stores for
  // comparison.
  const shopOrder = numbers(await loadAvailability());
  const [latitude, longitude] = [22.288, 113.94];
  dispatch(BaseActions.getLatitudeAndLongitudeSuccess({ latitude, longitude }));
  const availability = await loadAvailability();
  // The location set above is that of store 330, so its distance rounds to 0.0.
  expect(availability.stores?.[0]).toMatchObject({ zuduStoreNumber: '330', formattedDistance: '0.0 Km' });
  // Distances are compared as numbers, because as text "10.2" would come before "9.1".
  const distances = availability.stores?.map(({ distanceKm }) => Number(distanceKm)) ?? [];
  expect(distances).toEqual(distances.toSorted((one, other) => one - other));
  // Sorting both lists removes the order from the comparison: the location may rearrange the
  // stores, but not add or lose one.
  expect(numbers(availability)?.toSorted()).toEqual(shopOrder?.toSorted());
});

it('loads the products of a bundle, and reports if some are out of stock', async () => {
  dispatch(
    GoodsActions.getBundleProduct([
      { productCode: '502200', qty: 1 },
      { productCode: '202000', qty: 2 },
    ]),
  );
  // The action has no callback, so the store is watched. The quantities 1 and 2 also show that the
  // products keep the order of the requested lines.
  await vi.waitFor(() => expect(goods().bundleProductList.map(({ qty }) => qty)).toEqual([1, 2]));
  const onOutOfStock = vi.fn();
  for (const bundle of ['hotpot', 'breakfast']) dispatch(GoodsActions.validateBundle(bundle, onOutOfStock));
  // Two bundles are validated but one call is expected, since a bundle that is in stock does not
  // call back.
  await vi.waitFor(() => expect(onOutOfStock.mock.calls).toEqual([[true]]));
});

it('calls onSuccess only for a review that was accepted', async () => {
  // `done` holds the promise's resolve and reject, which take the places of `onSuccess` and
  // `onFailure`.
  const write = (comment: string) =>
    dispatchAsync((...done) =>
      GoodsActions.addGoodsDetailReviews({ itemCode: 'BP_301200', formParam: { comment, rating: 5 } }, ...done),
    );
  await expect(write('x')).rejects.toMatchObject({ errorCode: 'E190001' });
  // The ampersand has to survive the way to the shop and back unchanged, which the comparison
  // below verifies.
  await write('Lovely & fresh');
  const { data } = await dispatch(
    reviewEndpoints.getGoodsDetailPaginatedReviews.initiate({ productCode: 'BP_301200', pageSize: 2 }),
  );
  expect(data?.pages[0]?.reviews?.[0]).toMatchObject({ comment: 'Lovely & fresh', rating: 5 });
});

it('loads the reviews of a product up to the last page', async () => {
  // Without a direction the query loads its first page; "forward" adds the next one to the pages
  // already held.
  const initiate = (direction?: 'forward') =>
    dispatch(
      reviewEndpoints.getGoodsDetailPaginatedReviews.initiate({ productCode: '301000', pageSize: 5 }, { direction }),
    );
  const first = await initiate();
  // The default keeps the destructuring from throwing if no page was loaded. `total` is then 0,
  // and the expectation below fails with a clear message.
  const [{ pagination } = {} as ReviewPage] = first.data?.pages ?? [];
  const total = pagination?.totalPages ?? 0;
  expect(total).toBeGreaterThan(1);
  let last = first;
  // The first page is already there, so the last round asks for a page beyond the end. With three
  // pages, two rounds load the rest and the third must add nothing.
  for (let page = 0; page < total; page += 1) last = await initiate('forward');
  expect([last.data?.pages.length, last.hasNextPage]).toEqual([total, false]);
});

it('rates the products that a member has bought, and lists the ratings', async () => {
  await authenticateStore(store);
  // Without `forceRefetch`, the cached count would be returned, and the change after a review
  // would not show.
  const count = () =>
    dispatch(reviewEndpoints.getPendingProductReviewsCount.initiate(undefined, { forceRefetch: true }));
  const before = (await count()).data ?? 0;
  const review = { productCode: '301200', rating: 4, alias: 'C', headline: '', isShowMyName: false };
  const post = (comment: string) =>
    new Promise((resolve, reject) =>
      dispatch(
        GoodsReviewActions.postProductRatingList(
          { orderId: 'ZUVAR90009417', data: { reviews: [{ ...review, comment }] } },
          resolve,
          reject,
        ),
      ),
    );
  // The failure is expected to be a text with a space in it, as in a readable message, and not an
  // error object.
  await expect(post('x')).rejects.toEqual(expect.stringContaining(' '));
  await post('Good milk');
  // Exactly one less: the accepted review counts, and the refused one has changed nothing.
  expect((await count()).data).toBe(before - 1);
  dispatch(GoodsReviewActions.getReviewedProductRatingList({ orderId: 'ZUVAR90009417' }));
  await vi.waitFor(() => expect(store.getState().goodsReview.reviewedList).toMatchObject({ reviews: [{ rating: 4 }] }));
  const list = () => store.getState().goodsReview;
  for (const pageNo of [1, 2]) {
    dispatch(GoodsReviewActions.getGoodsReviewList({ itemCode: 'BP_301000', pageNo, pageSize: 2 }));
    // Each page is awaited before the next is requested. Checking `pageNo` too makes sure that the
    // state belongs to this page and not to the one before.
    await vi.waitFor(() => expect(list()).toMatchObject({ pageNo, fetching: false, hasMore: true }));
  }
  // Two pages of two reviews each, so the second was appended and did not replace the first.
  expect(list().goodsReviewList).toHaveLength(4);
  shop.failure = 'code=E5';
  dispatch(GoodsReviewActions.getGoodsReviewList({ itemCode: 'BP_301000' }));
  await vi.waitFor(() => expect(list()).toMatchObject({ error: true, fetching: false }));
  // A failed query does not reject; its result carries the error instead.
  expect((await count()).error).toMatchObject({ code: 'E5' });
});
