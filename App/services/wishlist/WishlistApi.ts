import { EnvConfig } from '@/config/EnvConfig';
import { ApiClient } from '@/services/http/ApiClient';
import type { ApiResult } from '@/services/http/options';
import type { ProductSearchResult } from '@/services/product/records';

export const WishlistApi = {
  /** What the member has bought before; pages count from 0. */
  getBuyItAgainList: (params: { currentPage: number; pageSize: number }) =>
    ApiClient.get<ApiResult<ProductSearchResult>>(`${EnvConfig.HybrisK7Schema}/users/current/buyItAgain`, {
      params: { ...params, fields: 'FULL', $config: { newApi: true, action: 'get BuyItAgainList' } },
    }),
};
