import { call, put, retry } from 'typed-redux-saga';
import { alertError } from '@/components/popup/alerts';
import { ifStillOnScreen, NavigationService } from '@/navigation/NavigationService';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { CartApi } from '@/services/cart/CartApi';
import { mapHybrisErrorCodeToButtonText } from '@/services/http/errorMessages';
import { cartErrorText } from '../cart/addToasts';
import { requireMember } from '../cart/loading/usages';
import CartActions from '../cart/slice';
import { runWithCallbacks, withBlockingLoader } from '../outcomes';
import type { Workers } from '../watch';

type Action<Name extends keyof typeof CartActions> = Omit<ReturnType<(typeof CartActions)[Name]>, 'type'>;

const TRIES = 4;
const PAUSE = 3000;

export function* getAdditionalOrderSuggestions({
  params,
  onSuccess,
  onFailure,
}: Action<'getAdditionalOrderSuggestions'>) {
  yield* put(CartActions.setCartIdLoading(true));
  const loadSuggestions = function* () {
    const user = yield* requireMember();
    const answer = yield* retry(TRIES, PAUSE, CartApi.getAdditionalOrderSuggestions, user, params.orderCode);
    if (answer.suggestionSources?.length)
      yield* put(CartActions.getAdditionalOrderSuggestionsSuccess(answer.suggestionSources));
    return answer;
  };
  const showErrorIfHere = ifStillOnScreen((code: string) =>
    alertError({
      content: MessageCatalog.getErrorMessage(code) || cartErrorText(code),
      cancelText: mapHybrisErrorCodeToButtonText(code),
      confirmButton: () => NavigationService.goBack(),
      error_code: code,
    }),
  );
  const handleFailure = (code: string) => {
    showErrorIfHere(code);
    onFailure?.(code);
  };
  yield* runWithCallbacks({ onSuccess, onFailure: handleFailure }, withBlockingLoader(loadSuggestions()));
  yield* put(CartActions.setCartIdLoading(false));
}

export function* validateAdditionalOrder({ payload, onSuccess, onFailure }: Action<'validateAdditionalOrder'>) {
  const validateOrder = function* () {
    return yield* call(CartApi.validateAdditionalOrder, yield* requireMember(), { ...payload });
  };
  yield* runWithCallbacks({ onSuccess, onFailure }, withBlockingLoader(validateOrder()));
}

export const workers = { getAdditionalOrderSuggestions, validateAdditionalOrder } satisfies Workers<typeof CartActions>;
