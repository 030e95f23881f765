/*
 * Runs the hook against a small imitation of the server, which drops a product from its unrated
 * list as soon as a review for it is posted. It rates two products between the first and the
 * second page and checks that the shifted list is still loaded completely.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { RatingPage } from '@/services/product/pageRecords';
import type { RatingListQuery } from '@/store/product/reviewSlice';
import { App, store } from '../../../../tests/app';
import { useRatings } from './useRatings';

it('skips no product when some have been rated before the next page is loaded', () => {
  const open = Array.from({ length: 15 }, (_, at) => `P${at}`);
  vi.spyOn(store, 'dispatch').mockImplementation((action) => {
    const { payload, onSuccess } = action as unknown as {
      payload: Partial<RatingListQuery> & { data?: { reviews: { productCode: string }[] } };
      onSuccess: (page?: RatingPage) => void;
    };
    const { page = 0, pageSize = 0, isReviewed, data } = payload;
    // Posting a review removes its product at once, so every later product moves up one place.
    for (const { productCode } of data?.reviews ?? []) open.splice(open.indexOf(productCode), 1);
    // The list of rated products and the answer to a post are both empty; only unrated products
    // matter here.
    const reviews = isReviewed || data ? [] : open.slice(page * pageSize, (page + 1) * pageSize);
    onSuccess({
      reviews: reviews.map((code) => ({ orderId: 'O1', product: { code } })),
      pagination: { hasNext: open.length > (page + 1) * pageSize, totalCount: open.length },
    });
    return action;
  });
  const { result } = renderHook(() => useRatings(), { wrapper: App });
  const items = () => result.current.unrated.items ?? [];
  act(() => result.current.unrated.refresh());
  // Rates P0 and P4 of the ten loaded, which leaves 13 open and 8 of them loaded.
  for (const at of [0, 4]) act(() => result.current.postReview(items()[at]!));
  // Page 0 is asked for again, since 8 / 10 rounds down to 0, and brings P10 and P11. The next
  // call gets page 1 with P12 to P14, and the third finds no further page. Going straight to page
  // 1 would have skipped P10 and P11.
  for (let page = 0; page < 3; page++) act(() => result.current.unrated.loadMore());
  expect(items().map(({ product }) => product?.code)).toEqual(Array.from({ length: 15 }, (_, at) => `P${at}`));
  // The 15 of the first page minus the two just rated.
  expect(result.current.unrated.total).toBe(13);
});
