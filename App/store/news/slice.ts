import type { NewsMessage, NewsStatusUpdate } from '@/services/news/records';
import { defineActions, mergeHandlers } from '../defineActions';

/** Messages per request. */
export const PAGE_SIZE = 10;

export interface NewsState {
  newsList?: readonly NewsMessage[];
  newsUnreadCount: number;
  newsVisited: false | { visited: boolean };
  loading: boolean;
}
export const INITIAL_STATE: NewsState = { newsUnreadCount: 0, newsVisited: false, loading: false };

const setters = {
  getNewsSuccess: ({ data }: { data?: readonly NewsMessage[] }) => ({ newsList: data }),
  getNewsUnreadCountSuccess: (newsUnreadCount: number) => ({ newsUnreadCount }),
  visitNewsTabSuccess: (newsVisited: { visited: boolean }) => ({ newsVisited }),
  setNewsLoading: (loading: boolean) => ({ loading }),
} satisfies Record<string, (...args: never[]) => Partial<NewsState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  getNewsList: (
    payload: { page?: number; size?: number } = {},
    onSuccess?: (reply: { data?: readonly NewsMessage[] }) => void,
    onFailure?: (error: unknown) => void,
  ) => ({ payload, onSuccess, onFailure }),
  updateNewsStatus: (params: NewsStatusUpdate, onSuccess?: () => void, onFailure?: (error: unknown) => void) => ({
    params,
    onSuccess,
    onFailure,
  }),
  getNewsUnreadCount: () => ({}),
  visitNewsTab: (visited: { visited: boolean }) => ({ visited }),
});
export default creators;
export const NewsTypes = types;

export const reducer = reducerOf(INITIAL_STATE, mergeHandlers(setters));
