import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import { toTimestamp } from '@/utils/dates/clock';

export const refreshInbox = () => void AppStore.dispatch(AccountActions.getInboxList({}, true));

/** The messages loaded so far, newest first. They are reloaded at each visit. */
export function useInbox() {
  const { inboxList, inboxPageInfo: pageInfo, fetchingInbox } = useSelector(({ account }: RootState) => account);
  useEffect(refreshInbox, []);
  const messages = inboxList?.toSorted((one, other) => toTimestamp(other.postDate) - toTimestamp(one.postDate));
  return { messages, pageInfo, isLoading: fetchingInbox !== false };
}
