/*
 * Loads the inbox in pages, counts unread messages, and marks or removes single ones. The workers
 * ask the server first and change the messages in the state only after its answer, so a failed
 * request leaves them as they were. `inboxPageInfo` holds the paging position, against which each
 * further page is checked.
 */
import { call, put, select } from 'typed-redux-saga';
import { InboxApi } from '@/services/account/InboxApi';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { ignoringErrors } from '../base/ignoringErrors';
import { ignoringErrorsWithLoader } from '../outcomes';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import AccountActions from './slice';

type Action<Name extends keyof typeof AccountActions> = ReturnType<(typeof AccountActions)[Name]>;

const PAGE_SIZE = 10;
const requests = createLatestGuard();

const loadPage = ignoringErrors(function* (page: number, refresh: boolean) {
  // A refresh outdates the requests before it, while a further page joins the current series. So
  // page 1 is dropped if a refresh starts before it arrives.
  const isNewest = refresh ? requests.start('list') : requests.continue('list');
  const { firstInstall: installDate } = yield* select(({ base }: RootState) => base);
  const { data = [], totalCount = 0 } = yield* call(InboxApi.getInboxList, { page, size: PAGE_SIZE, installDate });
  // This must be read after the answer, since another request may have stored a page meanwhile. If
  // page 1 is requested twice, the first answer sets `pageNo` to 2, and the second is dropped
  // because 1 is not 2.
  const { inboxPageInfo } = yield* select(({ account }: RootState) => account);
  // A page that was requested twice, or for a list that has been replaced, would duplicate messages.
  if (!isNewest() || (!refresh && page !== (inboxPageInfo?.pageNo ?? 0))) return;
  const pageInfo = { page, size: PAGE_SIZE, pageNo: page + 1, pageSize: PAGE_SIZE, totalCount };
  yield* put(AccountActions.setInboxList(data, pageInfo, refresh));
});

function* getInboxList({ param, refresh = false }: Action<'getInboxList'>) {
  // While a further page loads, the previous ones stay visible.
  if (refresh) yield* put(AccountActions.setFetchingInbox(true));
  yield* loadPage(refresh ? 0 : (param.page ?? 0), refresh);
  // `loadPage` ignores its errors, so a failed load also ends the loading state.
  yield* put(AccountActions.setFetchingInbox(false));
}

const getUserUnreadCount = ignoringErrors(function* () {
  const { deviceToken } = yield* select(({ base }: RootState) => base);
  if (!deviceToken) return;
  const { data = [] } = yield* call(InboxApi.getInboxCount);
  const unread = data.find(({ status }) => status === 'unread');
  // Without an entry for unread messages, the count becomes 0.
  yield* put(AccountActions.getUserUnreadCountSuccess(unread?.count || 0));
});

const readInbox = ignoringErrorsWithLoader(function* ({ item }: Action<'readInbox'>) {
  yield* call(InboxApi.readInbox, item);
  yield* put(AccountActions.readInboxSuccess(item.id));
});

const removeInbox = ignoringErrorsWithLoader(function* ({ param }: Action<'removeInbox'>) {
  yield* call(InboxApi.removeInbox, param);
  yield* put(AccountActions.removeInboxSuccess(param.id));
});

export const workers = { getInboxList, getUserUnreadCount, readInbox, removeInbox } satisfies Workers<
  typeof AccountActions
>;
