import type { Task } from 'redux-saga';
import { call, join, put, spawn } from 'typed-redux-saga';
import type { ServerMessage } from '@/services/base/records';
import { CmsApi } from '@/services/home/CmsApi';
import { setErrorMessageList, setLocalErrorMessageList } from '@/services/http/errorMessages';
import { createLatestGuard } from '@/utils/createLatestGuard';
import CartActions from '../cart/slice';
import BaseActions from './slice';

type Messages = readonly ServerMessage[];
const withPrefix = (list: Messages, prefix: string) =>
  list.filter(({ message, category }) => message && category?.toUpperCase().startsWith(prefix));

export function* getUpgradeMessage(list: Messages) {
  yield* put(BaseActions.setForceUpgrade(withPrefix(list, 'IOS_APP_VERSION'), withPrefix(list, 'AOS_APP_VERSION')));
}
export function* getPromotionMessage(list: Messages) {
  yield* put(BaseActions.setPromotionMessage(withPrefix(list, 'PROMOTION')));
}

const requests = createLatestGuard();

/**
 * Loads the texts that the shop itself writes, grouped by where they are shown. A group that is empty in the answer
 * keeps its old texts, except for upgrade and promotion messages. Returns whether they have loaded.
 */
export function* getErrorMessageList() {
  // An answer in the previous language is useless.
  const isNewest = requests.start('messages');
  try {
    const { data } = yield* call(CmsApi.getErrorMessageList);
    const list = data.data;
    if (!Array.isArray(list) || !isNewest()) return false;
    yield* call(getUpgradeMessage, list);
    yield* call(getPromotionMessage, list);
    const hybris = withPrefix(list, 'HYBRIS');
    if (hybris.length) setErrorMessageList(hybris);
    for (const [messages, store] of [
      [hybris, BaseActions.setErrorMessage],
      [withPrefix(list, 'APP'), BaseActions.setAppMessage],
      [withPrefix(list, 'CHECKOUT'), CartActions.setCheckoutMessage],
      [withPrefix(list, 'SCAN_AND_GO'), BaseActions.setScanAndGoMessage],
    ] as const)
      if (messages.length) yield* put(store(messages));
    return true;
  } catch {
    // The built-in texts and those of the last visit are used instead.
    return false;
  } finally {
    setLocalErrorMessageList();
  }
}

let first: Task<boolean> | undefined;
/** App start and the home page both need the messages, in either order, so they share one request. */
export function* loadMessagesOnce() {
  first ??= yield* spawn(getErrorMessageList);
  if (!(yield* join(first))) first = undefined;
}
