import { EnvConfig } from '@/config/EnvConfig';
import { ApiClient } from '@/services/http/ApiClient';
import type { NewsMessage, NewsStatus } from './records';

const post = <T>(action: string, path: string, fields: object = {}) =>
  ApiClient.json<{ data?: T }>(`${EnvConfig.AppSchema}/news/${path}`, {
    params: { ...fields, $config: { encryption: true, action } },
  });

export const NewsApi = {
  getNewsCount: () => post<readonly { status: string; count?: number }[]>('getNewsCount', 'count'),
  getNewsList: (request: { installDate?: string; page: number; size: number; totalCount: number }) =>
    post<readonly NewsMessage[]>('getNewsList', 'list', request),
  updateNewsStatus: (request: NewsStatus) => post('updateNewsStatus', 'update', request),
};
