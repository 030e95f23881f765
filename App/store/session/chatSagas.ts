import { call, delay, fork, put } from 'typed-redux-saga';
import { UserApi } from '@/services/account/UserApi';
import { getChatId } from '@/utils/getChatId';
import { ignoringErrors } from '../base/ignoringErrors';
import BaseActions from '../base/slice';
import type { Workers } from '../watch';

const countUnread = ignoringErrors(function* () {
  const { count } = yield* call(UserApi.getOmniChatUnreadMessage, yield* call(getChatId));
  yield* put(BaseActions.setOmniChatUnreadCount(count));
  return count;
});

/** Polls for unread chat messages until the interval is 0. An answer that arrives after the interval still counts. */
export function* getOmniChatUnreadMessage({ refreshTime }: { refreshTime: number }) {
  while (refreshTime) {
    const request = yield* fork(countUnread);
    yield* delay(refreshTime);
    yield* put(BaseActions.getOmniChatUnreadCountSuccess((request.result<number>() ?? -1) > -1));
  }
}

export const workers = { getOmniChatUnreadMessage } satisfies Workers<typeof BaseActions>;
