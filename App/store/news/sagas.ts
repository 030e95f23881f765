import { call, put, race, select, take } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { accepted } from '@/services/http/accepted';
import { NewsApi } from '@/services/news/NewsApi';
import { numbered } from '@/utils/listing/newest';
import AccountActions from '../account/slice';
import { quietly } from '../base/quietly';
import type { RootState } from '../reducers';
import NewsActions, { NewsTypes, PAGE_SIZE } from './slice';

type Action<Name extends keyof typeof NewsActions> = ReturnType<(typeof NewsActions)[Name]>;

/** What one member has asked for is not for the next. */
function* answerFrom<T>(request: () => Promise<T>) {
  const { reply } = yield* race({ reply: call(request), left: take(NewsTypes.RESET_NEWS) });
  if (!reply) throw { message: '' };
  return accepted(reply);
}

const requests = numbered();
/** How many messages were asked for last: as many are shown. */
let listed = PAGE_SIZE;

function* loadList(page = 0, size = PAGE_SIZE) {
  listed = size;
  const isNewest = requests.begin('list');
  const { firstInstall: installDate } = yield* select(({ base }: RootState) => base);
  const reply = yield* answerFrom(() => NewsApi.getNewsList({ installDate, page, size, totalCount: 0 }));
  if (isNewest()) yield* put(NewsActions.getNewsSuccess(reply));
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
    yield* answerFrom(() => NewsApi.updateNewsStatus(params));
  } catch (error) {
    onFailure?.(error);
    return;
  }
  onSuccess?.();
  yield* quietly(loadList)(0, listed);
}

export const getNewsUnreadCount = quietly(function* () {
  const { data } = yield* answerFrom(NewsApi.getNewsCount);
  if (!data) return;
  const unread = data.find(({ status }) => status === 'unread')?.count ?? 0;
  yield* put(AccountActions.getUserUnreadCountSuccess(unread));
  yield* put(NewsActions.visitNewsTabSuccess({ visited: unread <= 0 }));
});

export function* visitNewsTab({ visited }: Action<'visitNewsTab'>) {
  yield* put(NewsActions.visitNewsTabSuccess(visited));
}
