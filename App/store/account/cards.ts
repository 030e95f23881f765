import { call, put, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { UserApi } from '@/services/account/UserApi';
import { numbered } from '@/utils/newest';
import { userId, UserType } from '../base/slice';
import type { RootState } from '../reducers';
import { covered } from './covered';
import AccountActions from './slice';
import type { Workers } from '../watch';

type Action<Name extends keyof typeof AccountActions> = ReturnType<(typeof AccountActions)[Name]>;

const requests = numbered();

/** Loads the member's saved cards. The checkout and the cart show by themselves that they load. */
export function* getCreditCardList() {
  const state = yield* select((root: RootState) => root);
  if (userId(state) !== UserType.current) return;
  const isCovered = !state.cart.loadCheckoutApi && state.base.routeName !== 'Cart';
  const isNewest = requests.begin('cards');
  if (isCovered) Loading.show(true, true);
  yield* put(AccountActions.changeFetchingCreditCard(true));
  try {
    const { payments } = yield* call(UserApi.getCreditCardList);
    // A card that was removed meanwhile is still on an older answer.
    if (isNewest()) yield* put(AccountActions.setCreditCardList(payments));
  } catch {
    if (isNewest()) yield* put(AccountActions.changeFetchingCreditCard(false));
  } finally {
    if (isCovered) Loading.hidden();
  }
}

const changeDefaultCreditCard = covered(function* ({ param }: Action<'changeDefaultCreditCard'>) {
  yield* call(UserApi.changeDefaultCreditCard, param, yield* select(userId));
  yield* put(AccountActions.changeDefaultCreditCardSuccess(param.cardId));
});

const remove = covered(function* (cardId: string) {
  yield* call(UserApi.removeCredit, cardId, yield* select(userId));
  yield* put(AccountActions.removeCreditSuccess(cardId));
});

function* removeCredit({ param }: Action<'removeCredit'>) {
  yield* put(AccountActions.setRemoveCardLoading(true));
  yield* remove(param);
  yield* put(AccountActions.setRemoveCardLoading(false));
}

export const workers = { getCreditCardList, changeDefaultCreditCard, removeCredit } satisfies Workers<
  typeof AccountActions
>;
