/*
 * Runs both paging checks over a range of page numbers and compares the pages that report more.
 */
import { expect, it } from 'vitest';
import { checkHasMore, checkHasMore_page } from './paging';

it('reports more pages until the last one', () => {
  const more = (paging: object) => [0, 1, 2, 3].filter((page) => checkHasMore({ ...paging, pageNo: page }));
  // 41 results at 20 a page make 3 pages, so 0, 1 and 2 pass.
  expect(more({ totalResults: 41, pageSize: 20 })).toEqual([0, 1, 2]);
  expect(more({ totalCount: 40, totalResults: 80, pageSize: 20 })).toEqual([0, 1]);
  // A count of 0 is a real total.
  expect(more({ totalCount: 0, totalResults: 80, pageSize: 20 })).toEqual([]);
  expect(more({})).toEqual([]);
  expect([0, 1, 2].filter((page) => checkHasMore_page({ totalCount: 41, pageSize: 20, page }))).toEqual([0, 1]);
  expect(checkHasMore_page({})).toBe(false);
});
