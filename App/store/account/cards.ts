import { call, put, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { UserApi } from '@/services/account/UserApi';
import { userId, UserType } from '../base/slice';
import type { RootState } from '../reducers';
import AccountActions from './slice';
import type { Workers } from '../watch';

/** Loads the member's saved cards. The checkout and the cart show by themselves that they load. */
export function* getCreditCardList() {
  const state = yield* select((root: RootState) => root);
  if (userId(state) !== UserType.current) return;
  const isCovered = !state.cart.loadCheckoutApi && state.base.routeName !== 'Cart';
  if (isCovered) Loading.show(true, true);
  yield* put(AccountActions.changeFetchingCreditCard(true));
  try {
    const { payments } = yield* call(UserApi.getCreditCardList);
    yield* put(AccountActions.setCreditCardList(payments));
  } catch {
    yield* put(AccountActions.changeFetchingCreditCard(false));
  } finally {
    if (isCovered) Loading.hidden();
  }
}

export const workers = { getCreditCardList } satisfies Workers<typeof AccountActions>;
