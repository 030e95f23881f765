import { EnvConfig } from '@/config/EnvConfig';
import { PublicClient } from '@/services/http/clients';
import type { ApiResult } from '@/services/http/options';
import type { Brand, BrandGroup, BrandIndex } from './records';

const FILTERED = '/item/v1.0.0/app/brands/filtered_brands';

export const BrandListApi = {
  hybrisBrandList: () =>
    PublicClient.get<ApiResult<{ brandList?: readonly BrandGroup[] }>>(`${EnvConfig.HybrisSchema}/brand/brandlist`, {
      params: { $config: { newApi: true, action: '拉取品牌列表' } },
    }),
  /** The letters that have brands matching the keyword, and the first page of those brands. */
  brandAlphaMap: (type: string, value: string, keyword: string, pageSize: number) =>
    PublicClient.get<{ data?: BrandIndex }>(`${FILTERED}_with_statistics`, {
      params: { type, value, keyword, pageSize, $config: { action: '拉取品牌列表索引集合' } },
    }),
  /** The matching brands from index `start` to `end`, inclusive. */
  brandAlphaList: (type: string, value: string, keyword: string, start: number, end: number) =>
    PublicClient.get<{ data?: readonly Brand[] }>(FILTERED, {
      params: { type, value, keyword, start, end, $config: { action: '拉取索引品牌列表' } },
    }),
};
