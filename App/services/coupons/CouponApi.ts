import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient } from '@/services/http/clients';
import { get, send, userPath } from '@/services/http/commerce';
import type { ApiResult } from '@/services/http/options';
import type { StockAlarm, VoucherInfo } from './records';

interface Wallet {
  vouchers?: readonly VoucherInfo[];
}

export const CouponApi = {
  /** The member's coupons and vouchers: all of them or, with the usage "CHECKOUT", those for the checkout. */
  getCouponVoucherList: async (userId: string, validationUsage?: string, excludeBUCode?: string): Promise<Wallet> => {
    const { data } = await get<ApiResult<Wallet | ''>>(userPath(userId, 'couponsVouchers'), {
      validationUsage,
      excludeBUCode: validationUsage === 'CHECKOUT' ? excludeBUCode : undefined,
      fields: 'FULL',
      $config: { newApi: true },
    });
    // The platform omits an empty list.
    return data ? { ...data, vouchers: data.vouchers ?? [] } : {};
  },
  /**
   * Requests the QR code that a till scans. It is as good as cash, so it must not be stored or logged. `type` is the
   * system that issued the voucher.
   */
  getEvoucherQrcode: (userId: string, voucherCode: string, type?: string) =>
    send<{ qrcode?: string; expired?: boolean }>('post', userPath(userId, 'zuduvouchers', 'qrcode'), {
      voucherCode,
      type,
    }),
  /** Adds or removes a back-in-stock alert. */
  modifyStockAlarm: (params: StockAlarm) =>
    MemberClient.post<ApiResult<unknown>>(`${EnvConfig.HybrisSchema}/customers/notifyMeAdd`, {
      params: { ...params, $config: { newApi: true, action: '添加或移除到货提醒' } },
    }),
};
