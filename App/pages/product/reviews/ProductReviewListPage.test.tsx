/*
 * Checks what the review list shows before and after its first answer, which the test holds back
 * until it has counted the placeholders.
 */
import { act, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { ReviewPage } from '@/services/product/pageRecords';
import { TestIds } from '@/utils/testIds';
import { App } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import ProductReviewListPage from './ProductReviewListPage';

/**
 * Collects the resolvers of the pending requests, so that the test decides when the server
 * answers.
 */
const answers: ((page: ReviewPage) => void)[] = [];
vi.spyOn(GoodsApi, 'getGoodsDetailPaginatedReviews').mockImplementation(
  async () => new Promise((resolve) => answers.push(resolve)),
);
const awaited = () => screen.queryAllByTestId(TestIds.viewSkeletonFirstRow).length;

it('shows placeholders for the reviews that are still loading, and a message if there are none', async () => {
  const params = { itemCode: '1', reviewsData: [{ id: 'a' }, { id: 'b' }], totalNumOfReview: 7 };
  render(
    <App>
      <Screens of={{ ProductReview: ProductReviewListPage }} params={params} />
    </App>,
  );
  // Of the 7 reviews, 2 came with the route, so 5 are still awaited.
  expect(awaited()).toBe(5);
  // The asynchronous act lets the promise's callbacks and the resulting render finish before the
  // next check.
  await act(async () => answers[0]?.({ reviews: [], pagination: { totalCount: 0 } }));
  expect(awaited()).toBe(0);
  expect(screen.getByTestId(TestIds.txtNoReview)).toBeVisible();
});
