import type { ListingRequest } from '@/services/product/requests';
import { handleFilterParams } from './SearchQueryBuilder';

/** The query for a page of the web shop, such as "/c/05020100" or "/b/newmoor"; undefined for other pages. */
export function transformPathToQuery(path: string) {
  const [, kind, code] = path.split('/');
  if (code === undefined) return '';
  if (kind === 'c' || kind === 'lc') return handleFilterParams<ListingRequest>({ categoryArr: [code] }).query;
  return kind === 'b' ? handleFilterParams<ListingRequest>({ brandCode: code }).query : undefined;
}
