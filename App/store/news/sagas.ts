import { call, put, race, select, take } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { NewsApi } from '@/services/news/NewsApi';
import AccountActions from '../account/slice';
import { quietly } from '../base/quietly';
import type { RootState } from '../reducers';
import NewsActions, { NewsTypes } from './slice';

const PAGE_SIZE = 10;
type Action<Name extends keyof typeof NewsActions> = ReturnType<(typeof NewsActions)[Name]>;

/** The server may answer well and still refuse. And what one member has asked for is not for the next. */
function* accepted<T extends { errorCode?: string | number }>(request: () => Promise<T>) {
  const { reply } = yield* race({ reply: call(request), left: take(NewsTypes.RESET_NEWS) });
  if (!reply || (reply.errorCode !== undefined && Number(reply.errorCode) !== 200)) throw reply ?? { message: '' };
  return reply;
}

/** Counts the list requests: the store keeps the newest one's answer. */
let newest = 0;

function* loadList(page = 0, size = PAGE_SIZE) {
  const request = ++newest;
  const { firstInstall: installDate } = yield* select(({ base }: RootState) => base);
  const reply = yield* accepted(() => NewsApi.getNewsList({ installDate, page, size, totalCount: 0 }));
  if (request === newest) yield* put(NewsActions.getNewsSuccess(reply));
  return reply;
}

export function* getNewsList({ payload, onSuccess, onFailure }: Action<'getNewsList'>) {
  Loading.showWater();
  yield* put(NewsActions.setNewsLoading(true));
  let reply;
  try {
    reply = yield* loadList(payload.page, payload.size);
  } catch (error) {
    onFailure?.(error);
    return;
  } finally {
    yield* put(NewsActions.setNewsLoading(false));
    Loading.hidden();
  }
  onSuccess?.(reply);
}

export function* updateNewsStatus({ params, onSuccess, onFailure }: Action<'updateNewsStatus'>) {
  try {
    yield* accepted(() => NewsApi.updateNewsStatus(params));
  } catch (error) {
    onFailure?.(error);
    return;
  }
  onSuccess?.();
  yield* quietly(loadList)();
}

export const getNewsUnreadCount = quietly(function* () {
  const { data } = yield* accepted(NewsApi.getNewsCount);
  if (!data) return;
  const unread = data.find(({ status }) => status === 'unread')?.count ?? 0;
  yield* put(AccountActions.getUserUnreadCountSuccess(unread));
  yield* put(NewsActions.visitNewsTabSuccess({ visited: unread <= 0 }));
});

export function* visitNewsTab({ visited }: Action<'visitNewsTab'>) {
  yield* put(NewsActions.visitNewsTabSuccess(visited));
}
