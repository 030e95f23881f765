import { EnvConfig } from '@/config/EnvConfig';
import { accepted } from '@/services/http/accepted';
import { ApiClient } from '@/services/http/ApiClient';
import type { VoucherInfo } from './records';

export const CouponApi = {
  /** What a member can use in the cart and at the till. */
  getCouponVoucherList: async (userId: string, params: Readonly<Record<string, string | undefined>>) =>
    accepted(
      await ApiClient.get<{ vouchers?: readonly VoucherInfo[] }>(
        `${EnvConfig.HybrisK7Schema}/users/${userId}/couponsVouchers`,
        { params },
      ),
    ),
};
