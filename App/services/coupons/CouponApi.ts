import { EnvConfig } from '@/config/EnvConfig';
import { accepted } from '@/services/http/accepted';
import { ApiClient } from '@/services/http/ApiClient';
import type { ApiResult } from '@/services/http/options';
import type { StockAlarm, VoucherInfo } from './records';

export const CouponApi = {
  /** What a member can use in the cart and at the till. */
  getCouponVoucherList: async (userId: string, params: Readonly<Record<string, string | undefined>>) =>
    accepted(
      await ApiClient.get<{ vouchers?: readonly VoucherInfo[] }>(
        `${EnvConfig.HybrisK7Schema}/users/${userId}/couponsVouchers`,
        { params },
      ),
    ),
  /** Has the shop tell a member when a product is back. */
  modifyStockAlarm: (params: StockAlarm) =>
    ApiClient.post<ApiResult<unknown>>(`${EnvConfig.HybrisSchema}/customers/notifyMeAdd`, {
      params: { ...params, $config: { newApi: true, action: '添加或移除到货提醒' } },
    }),
};
