import { call, put, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { NewsApi } from '@/services/news/NewsApi';
import { numbered } from '@/utils/listing/newest';
import AccountActions from '../account/slice';
import { quietly } from '../base/quietly';
import type { RootState } from '../reducers';
import NewsActions, { PAGE_SIZE } from './slice';

type Action<Name extends keyof typeof NewsActions> = ReturnType<(typeof NewsActions)[Name]>;

/** An answer that a newer request has overtaken is dropped. */
const requests = numbered();

function* loadList(page = 0, size = PAGE_SIZE) {
  const isNewest = requests.begin('list');
  const { firstInstall: installDate } = yield* select(({ base }: RootState) => base);
  const reply = yield* call(NewsApi.getNewsList, { installDate, page, size, totalCount: 0 });
  if (!isNewest()) return undefined;
  yield* put(NewsActions.getNewsSuccess(reply));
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
    yield* call(NewsApi.updateNewsStatus, params);
  } catch (error) {
    onFailure?.(error);
    return;
  }
  onSuccess?.();
  yield* loadList();
}

export const getNewsUnreadCount = quietly(function* () {
  const { data } = yield* call(NewsApi.getNewsCount);
  if (!data) return;
  const unread = data.find(({ status }) => status === 'unread')?.count ?? 0;
  yield* put(AccountActions.getUserUnreadCountSuccess(unread));
  yield* put(NewsActions.visitNewsTabSuccess({ visited: unread <= 0 }));
});

export function* visitNewsTab({ visited }: Action<'visitNewsTab'>) {
  yield* put(NewsActions.visitNewsTabSuccess(visited));
}
