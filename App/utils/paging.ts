/**
 * Decides whether a list has more pages by comparing a page number with the total divided by the
 * page size, rounded up. Missing numbers become NaN, which makes the comparison false, so
 * incomplete paging data ends the list.
 */
const isBefore = (page: number, total: number, pageSize: number) => page < Math.ceil(total / pageSize);

interface Paging {
  totalCount?: number | null;
  totalResults?: number;
  pageSize?: number;
  pageNo?: number;
}
export const checkHasMore = ({ totalCount, totalResults = NaN, pageSize = NaN, pageNo = NaN }: Paging) =>
  isBefore(pageNo, totalCount ?? totalResults, pageSize);

interface PageRecord {
  totalCount?: number;
  pageSize?: number;
  page?: number;
}
/** For lists whose current page is called `page` and counted from 0. */
export const checkHasMore_page = ({ totalCount = NaN, pageSize = NaN, page = NaN }: PageRecord) =>
  isBefore(page + 1, totalCount, pageSize);
