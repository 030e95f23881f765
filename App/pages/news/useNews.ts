import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { useSelector } from 'react-redux';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import type { NewsMessage } from '@/services/news/records';
import AppStore from '@/store/AppStore';
import NewsActions from '@/store/news/slice';
import type { RootState } from '@/store/reducers';

const PAGE = 10;
const { dispatch } = AppStore;

/** The messages on the screen. What the shopper does shows at once, and is taken back when the server refuses it. */
export function useNews() {
  const { newsList, loading } = useSelector(({ news }: RootState) => news);
  const [messages, setMessages] = useState<readonly NewsMessage[] | undefined>(newsList);
  const [hasFailed, setHasFailed] = useState(false);
  const [size, setSize] = useState(PAGE);

  const load = useCallback((count = PAGE) => {
    const show = ({ data = [] }: { data?: readonly NewsMessage[] }) => {
      setMessages(data);
      setHasFailed(false);
    };
    dispatch(NewsActions.getNewsList({ page: 0, size: count }, show, () => setHasFailed(true)));
  }, []);
  useFocusEffect(useCallback(() => load(), [load]));

  function change(status: 'READ' | 'DELETE', id: NewsMessage['id'], next: readonly NewsMessage[] | undefined) {
    setMessages(next);
    const takeBack = () => {
      setMessages(messages);
      Toast.show(I18n.t('generalErrorMessage'));
    };
    dispatch(NewsActions.updateNewsStatus({ status, msgIds: [id] }, undefined, takeBack));
  }

  return {
    messages,
    loading,
    hasFailed,
    refresh: () => load(),
    loadMore() {
      const next = size + PAGE;
      setSize(next);
      if (newsList && newsList.length <= next) load(next);
    },
    read: (id: NewsMessage['id']) =>
      change(
        'READ',
        id,
        messages?.map((message) => (message.id === id ? { ...message, status: 'read' } : message)),
      ),
    remove: (id: NewsMessage['id']) =>
      change(
        'DELETE',
        id,
        messages?.filter((message) => message.id !== id),
      ),
  };
}
