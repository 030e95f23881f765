import { EnvConfig } from '@/config/EnvConfig';
import { ApiClient } from '@/services/http/ApiClient';
import type { ApiResult } from '@/services/http/options';
import type { BrandGroup } from './records';

export const BrandListApi = {
  hybrisBrandList: () =>
    ApiClient.get<ApiResult<{ brandList?: readonly BrandGroup[] }>>(`${EnvConfig.HybrisSchema}/brand/brandlist`, {
      params: { $config: { newApi: true, action: '拉取品牌列表' } },
    }),
};
