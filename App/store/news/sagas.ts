import { call, put, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { NewsApi } from '@/services/news/NewsApi';
import { createLatestGuard } from '@/utils/createLatestGuard';
import AccountActions from '../account/slice';
import { ignoringErrors } from '../base/ignoringErrors';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import NewsActions, { PAGE_SIZE } from './slice';

type Action<Name extends keyof typeof NewsActions> = ReturnType<(typeof NewsActions)[Name]>;

const requests = createLatestGuard();
/** The page size of the last request, so that a reload returns as many messages as are shown. */
let listedCount = PAGE_SIZE;

function* loadList(page = 0, size = PAGE_SIZE) {
  listedCount = size;
  const isNewest = requests.start('list');
  const { firstInstall: installDate } = yield* select(({ base }: RootState) => base);
  const reply = yield* call(NewsApi.getNewsList, { installDate, page, size, totalCount: 0 });
  if (isNewest()) yield* put(NewsActions.getNewsSuccess(reply));
  return reply;
}

function* getNewsList({ payload, onSuccess, onFailure }: Action<'getNewsList'>) {
  Loading.showWater();
  yield* put(NewsActions.setNewsLoading(true));
  let response;
  try {
    response = yield* loadList(payload.page, payload.size);
  } catch (error) {
    onFailure?.(error);
    return;
  } finally {
    yield* put(NewsActions.setNewsLoading(false));
    Loading.hidden();
  }
  onSuccess?.(response);
}

function* updateNewsStatus({ params, onSuccess, onFailure }: Action<'updateNewsStatus'>) {
  try {
    yield* call(NewsApi.updateNewsStatus, params);
  } catch (error) {
    onFailure?.(error);
    return;
  }
  onSuccess?.();
  yield* ignoringErrors(loadList)(0, listedCount);
}

const getNewsUnreadCount = ignoringErrors(function* () {
  const { data } = yield* call(NewsApi.getNewsCount);
  if (!data) return;
  const unread = data.find(({ status }) => status === 'unread')?.count ?? 0;
  yield* put(AccountActions.getUserUnreadCountSuccess(unread));
  yield* put(NewsActions.visitNewsTabSuccess({ visited: unread <= 0 }));
});

function* visitNewsTab({ visited }: Action<'visitNewsTab'>) {
  yield* put(NewsActions.visitNewsTabSuccess(visited));
}

export const workers = { getNewsList, updateNewsStatus, getNewsUnreadCount, visitNewsTab } satisfies Workers<
  typeof NewsActions
>;
