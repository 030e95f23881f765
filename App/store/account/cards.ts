import { call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { UserApi } from '@/services/account/UserApi';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { userId, UserType } from '../base/slice';
import { ignoringErrorsWithLoader, toUserFacingError } from '../outcomes';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import AccountActions from './slice';

type Action<Name extends keyof typeof AccountActions> = ReturnType<(typeof AccountActions)[Name]>;

const requests = createLatestGuard();

/** Loads the member's saved cards, and returns the result. The checkout and the cart show their own loading state. */
export function* getCreditCardList(): SagaGenerator<'loaded' | 'refused' | 'lost' | undefined> {
  const state = yield* select((root: RootState) => root);
  if (userId(state) !== UserType.current) return undefined;
  const isCovered = !state.cart.loadCheckoutApi && state.base.routeName !== 'Cart';
  const isNewest = requests.start('cards');
  if (isCovered) Loading.show(true, true);
  yield* put(AccountActions.changeFetchingCreditCard(true));
  try {
    const { payments } = yield* call(UserApi.getCreditCardList);
    // An older answer may still contain a card that has been removed meanwhile.
    if (isNewest()) yield* put(AccountActions.setCreditCardList(payments));
    return 'loaded';
  } catch (error) {
    if (isNewest()) yield* put(AccountActions.changeFetchingCreditCard(false));
    return toUserFacingError(error).message ? 'refused' : 'lost';
  } finally {
    if (isCovered) Loading.hidden();
  }
}

/**
 * Changes a card in the store only when the server confirms it. If that fails, the list is reloaded, because the change
 * may have been made even though the answer was lost.
 */
const withCardErrorAlert = <Args extends unknown[]>(step: (...args: Args) => SagaGenerator<void>) =>
  ignoringErrorsWithLoader(function* (...args: Args) {
    try {
      yield* step(...args);
    } catch {
      const list = yield* getCreditCardList();
      if (list === 'loaded') alertError({ content: I18n.t('myAccount.cardNotChanged') });
      // If the server has refused the list, the HTTP client has already shown its message.
      if (list === 'lost') alertError({ content: I18n.t('generalErrorMessage') });
    }
  });

/** Reloads a list that is still loading, because it may contain the old cards. */
function* reloadCards() {
  if (yield* select(({ account }: RootState) => account.fetchingCreditCard)) yield* getCreditCardList();
}

const changeDefaultCreditCard = withCardErrorAlert(function* ({ param }: Action<'changeDefaultCreditCard'>) {
  yield* call(UserApi.changeDefaultCreditCard, param, yield* select(userId));
  yield* put(AccountActions.changeDefaultCreditCardSuccess(param.cardId));
  yield* reloadCards();
});

const removeCard = withCardErrorAlert(function* (cardId: string) {
  yield* call(UserApi.removeCredit, cardId, yield* select(userId));
  yield* put(AccountActions.removeCreditSuccess(cardId));
  yield* reloadCards();
});

function* removeCredit({ param }: Action<'removeCredit'>) {
  yield* put(AccountActions.setRemoveCardLoading(true));
  yield* removeCard(param);
  yield* put(AccountActions.setRemoveCardLoading(false));
}

export const workers = { getCreditCardList, changeDefaultCreditCard, removeCredit } satisfies Workers<
  typeof AccountActions
>;
