import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import { accepted } from '@/services/http/accepted';
import { ApiClient } from '@/services/http/ApiClient';
import type { ApiResult } from '@/services/http/options';
import { pathOf } from '@/services/http/paths';
import type { Order } from './records';

const ofMember = (...parts: readonly string[]) => pathOf(EnvConfig.HybrisK7Schema, 'users', 'current', ...parts);

/** Orders that are placed. */
export const OrderApi = {
  getOrderDetail: ({ orderNo, param }: { orderNo: string; param: Readonly<Record<string, string>> }) =>
    ApiClient.get<ApiResult<(Order & { type?: string }) | undefined>>(ofMember('orders', orderNo), {
      params: { ...param, $config: { newApi: true, errorAction: 'toast', action: '获取订单详情' } },
    }),
  /** The member's latest order that still takes more products, if there is one. */
  getLatestOrderEligibleForAdditionalOrder: async () =>
    accepted(
      await ApiClient.get<Order | undefined>(
        FeatureFlags.enableAdditionalOrderAPIFieldsValue()
          ? `${ofMember('eligibleOrderBasic')}?fields=DEFAULT`
          : `${ofMember('eligibleOrder')}?fields=ASIA_DEFAULT`,
        { params: {} },
      ),
    ),
};
