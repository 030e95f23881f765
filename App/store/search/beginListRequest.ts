import { select } from 'typed-redux-saga';
import { createLatestGuard } from '@/utils/createLatestGuard';
import type { RootState } from '../reducers';

const lists = createLatestGuard();
/**
 * The first product in a search page's list. A further page is appended only if the list still begins with the same
 * product.
 */
const beginningOf =
  (list: 'productDataList' | 'goodList') =>
  ({ search: { [list]: products } }: RootState) =>
    products[0];

/**
 * Call it before a request. The returned generator tells whether the answer still belongs to the list that is shown.
 */
export function* beginListRequest(list: 'productDataList' | 'goodList', isFirst: boolean) {
  const isNewest = isFirst ? lists.start(list) : undefined;
  const beginning = yield* select(beginningOf(list));
  return function* () {
    return isNewest ? isNewest() : beginning === (yield* select(beginningOf(list)));
  };
}
