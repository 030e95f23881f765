import { EnvConfig } from '@/config/EnvConfig';
import type { ServerMessage } from '@/services/base/records';
import { ApiClient } from '@/services/http/ApiClient';
import type { ApiResult } from '@/services/http/options';
import { getMaterialAdTokenApiParam, materialRequest, type MaterialToken } from './materialRequest';

export type Translations = Readonly<Record<string, string>>;
export interface AppAdvertisement {
  type: string;
  [field: string]: unknown;
}

const app = (path: string) => `${EnvConfig.AppSchema}${path}`;

export const CmsApi = {
  getRidaTranslation: (params: { bu: string; lang: string }) =>
    ApiClient.get<{ data?: Readonly<Record<string, Translations | undefined>> }>(app('/translation/general'), {
      params: { ...params, $config: { action: 'get app translations from mcms' } },
    }),
  getErrorMessageList: () =>
    ApiClient.get<ApiResult<{ data?: readonly ServerMessage[] }>>(app('/appMsg/list'), {
      params: { $config: { newApi: true, action: '获取APP Error Message', header: { 'X-App-Name': 'LMT HK' } } },
    }),
  getFullScreenAd: () =>
    ApiClient.get<{ data?: readonly AppAdvertisement[] }>(app('/advertisement/list'), {
      params: { $config: { action: '获取全屏广告配置' } },
    }),
  getMaterialFullScreenToken: (domain: string): Promise<MaterialToken> =>
    materialRequest.post(`${domain.replace(/\/$/, '')}/mp/oauth2/token`, getMaterialAdTokenApiParam()),
};
