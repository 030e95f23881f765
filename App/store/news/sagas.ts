import { call, put, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { NewsApi } from '@/services/news/NewsApi';
import AccountActions from '../account/slice';
import type { RootState } from '../reducers';
import NewsActions from './slice';

const PAGE_SIZE = 10;
type Action<Name extends keyof typeof NewsActions> = ReturnType<(typeof NewsActions)[Name]>;

/** Counts the list requests: an answer that a newer request has overtaken is dropped. */
let newest = 0;

function* loadList(page = 0, size = PAGE_SIZE) {
  const request = ++newest;
  const { firstInstall: installDate } = yield* select(({ base }: RootState) => base);
  const reply = accepted(yield* call(NewsApi.getNewsList, { installDate, page, size, totalCount: 0 }));
  if (request !== newest) return undefined;
  yield* put(NewsActions.getNewsSuccess(reply));
  return reply;
}

/** The server may answer well and still refuse. */
function accepted<T extends { errorCode?: string | number }>(reply: T) {
  if (reply.errorCode !== undefined && Number(reply.errorCode) !== 200) throw reply;
  return reply;
}

export function* getNewsList({ payload, onSuccess, onFailure }: Action<'getNewsList'>) {
  Loading.showWater();
  yield* put(NewsActions.setNewsLoading(true));
  try {
    const reply = yield* loadList(payload.page, payload.size);
    if (reply) onSuccess?.(reply);
  } catch (error) {
    onFailure?.(error);
  } finally {
    yield* put(NewsActions.setNewsLoading(false));
    Loading.hidden();
  }
}

export function* updateNewsStatus({ params, onSuccess, onFailure }: Action<'updateNewsStatus'>) {
  try {
    accepted(yield* call(NewsApi.updateNewsStatus, params));
  } catch (error) {
    onFailure?.(error);
    return;
  }
  onSuccess?.();
  yield* loadList();
}

export function* getNewsUnreadCount() {
  const { data } = yield* call(NewsApi.getNewsCount);
  if (!data) return;
  const unread = data.find(({ status }) => status === 'unread')?.count ?? 0;
  yield* put(AccountActions.getUserUnreadCountSuccess(unread));
  yield* put(NewsActions.visitNewsTabSuccess({ visited: unread <= 0 }));
}

export function* visitNewsTab({ visited }: Action<'visitNewsTab'>) {
  yield* put(NewsActions.visitNewsTabSuccess(visited));
}
