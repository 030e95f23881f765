import { EnvConfig } from '@/config/EnvConfig';
import { accepted } from '@/services/http/accepted';
import { ApiClient } from '@/services/http/ApiClient';
import type { NewsMessage, NewsStatus } from './records';

const post = async <T>(action: string, path: string, fields: object = {}) =>
  accepted(
    await ApiClient.json<{ data?: T }>(`${EnvConfig.AppSchema}/news/${path}`, {
      params: { ...fields, $config: { encryption: true, action } },
    }),
  );

export const NewsApi = {
  getNewsCount: () => post<readonly { status: string; count?: number }[]>('getNewsCount', 'count'),
  getNewsList: (request: { installDate?: string; page: number; size: number; totalCount: number }) =>
    post<readonly NewsMessage[]>('getNewsList', 'list', request),
  updateNewsStatus: (request: NewsStatus) => post('updateNewsStatus', 'update', request),
};
