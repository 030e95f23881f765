import { call, put } from 'typed-redux-saga';
import { CartApi } from '@/services/cart/CartApi';
import { ensureCart } from '../../cart/changing/changes';
import CartActions from '../../cart/slice';
import { runWithCallbacks } from '../../outcomes';
import type { Workers } from '../../watch';

export function* getRedemptionList() {
  const loadRedemptions = function* () {
    const { user, id } = yield* ensureCart();
    const answer = yield* call(CartApi.getRedemptionList, user, id, { pageSize: 30, fields: 'FULL' });
    yield* put(CartActions.setRedemptionList(answer));
  };
  yield* runWithCallbacks({}, loadRedemptions());
}

export const workers = { getRedemptionList } satisfies Workers<typeof CartActions>;
