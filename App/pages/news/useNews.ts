import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import type { NewsMessage, NewsStatus } from '@/services/news/records';
import AppStore from '@/store/AppStore';
import NewsActions, { PAGE_SIZE } from '@/store/news/slice';
import type { RootState } from '@/store/reducers';

const { dispatch } = AppStore;
type Id = NewsMessage['id'];

/** The messages on the screen. What the shopper does shows at once, and is taken back when the server refuses it. */
export function useNews() {
  const { newsList, loading } = useSelector(({ news }: RootState) => news);
  const [answered, setAnswered] = useState<readonly NewsMessage[] | undefined>(newsList);
  // Kept apart from the answers: one that was asked for before a change lacks it.
  const [changes, setChanges] = useState<readonly NewsStatus[]>([]);
  const [hasFailed, setHasFailed] = useState(false);
  const [size, setSize] = useState(PAGE_SIZE);
  const newest = useRef(0);

  const load = useCallback((count = PAGE_SIZE) => {
    const request = ++newest.current;
    const end = (data?: readonly NewsMessage[]) => {
      if (request !== newest.current) return;
      if (data) setAnswered(data);
      setHasFailed(!data);
    };
    dispatch(
      NewsActions.getNewsList(
        { page: 0, size: count },
        ({ data = [] }) => end(data),
        () => end(),
      ),
    );
  }, []);
  useFocusEffect(useCallback(() => load(), [load]));

  const isChanged = (id: Id, how: NewsStatus['status']) =>
    changes.some(({ status, msgIds }) => status === how && msgIds.includes(id));
  function change(status: NewsStatus['status'], id: Id) {
    const own = { status, msgIds: [id] };
    setChanges((all) => [...all, own]);
    const takeBack = () => {
      setChanges((all) => all.filter((one) => one !== own));
      if (status === 'DELETE') Toast.show(I18n.t('generalErrorMessage'));
    };
    dispatch(NewsActions.updateNewsStatus(own, undefined, takeBack));
  }

  return {
    messages: answered
      ?.filter(({ id }) => !isChanged(id, 'DELETE'))
      .map((message) => (isChanged(message.id, 'READ') ? { ...message, status: 'read' as const } : message)),
    loading,
    hasFailed,
    refresh: () => load(),
    loadMore() {
      const next = size + PAGE_SIZE;
      setSize(next);
      if (newsList && newsList.length <= next) load(next);
    },
    read: (id: Id) => change('READ', id),
    remove: (id: Id) => change('DELETE', id),
  };
}
