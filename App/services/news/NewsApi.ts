/*
 * Sends the message-centre requests through one helper. It spreads the caller's fields first and
 * adds `$config` last, so that no field can replace the action name or the encryption flag. The
 * count request has no fields and passes `$config` alone.
 */
import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient } from '@/services/http/clients';
import type { NewsMessage, NewsStatusUpdate } from './records';

const post = <T>(action: string, path: string, fields: object = {}) =>
  MemberClient.json<{ data?: T }>(`${EnvConfig.AppSchema}/news/${path}`, {
    params: { ...fields, $config: { encryption: true, action } },
  });

export const NewsApi = {
  getNewsCount: () => post<readonly { status: string; count?: number }[]>('getNewsCount', 'count'),
  getNewsList: (request: { installDate?: string; page: number; size: number; totalCount: number }) =>
    post<readonly NewsMessage[]>('getNewsList', 'list', request),
  updateNewsStatus: (request: NewsStatusUpdate) => post('updateNewsStatus', 'update', request),
};
