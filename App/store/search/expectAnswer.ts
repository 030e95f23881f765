import { select } from 'typed-redux-saga';
import { createLatestGuard } from '@/utils/createLatestGuard';
import type { RootState } from '../reducers';

const lists = createLatestGuard();
/** What each search page lists first. A further page goes on with the list that it was asked for. */
const beginningOf =
  (list: 'productDataList' | 'goodList') =>
  ({ search: { [list]: products } }: RootState) =>
    products[0];

/** To be asked once the answer is there: whether it still belongs to what the shopper looks at. */
export function* expectAnswer(list: 'productDataList' | 'goodList', isFirst: boolean) {
  const isNewest = isFirst ? lists.begin(list) : undefined;
  const beginning = yield* select(beginningOf(list));
  return function* () {
    return isNewest ? isNewest() : beginning === (yield* select(beginningOf(list)));
  };
}
