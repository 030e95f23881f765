import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient } from '@/services/http/clients';
import { get, send, userPath } from '@/services/http/commerce';
import type { ApiResult } from '@/services/http/options';
import type { StockAlarm, VoucherInfo } from './records';

export const CouponApi = {
  /** Coupons and vouchers for the cart and the till. */
  getCouponVoucherList: (userId: string, validationUsage?: string, excludeBUCode?: string) =>
    get<{ vouchers?: readonly VoucherInfo[] }>(userPath(userId, 'couponsVouchers'), {
      validationUsage,
      excludeBUCode: validationUsage === 'CHECKOUT' ? excludeBUCode : undefined,
      fields: 'FULL',
    }),
  /**
   * The code that a till scans. It is as good as money, so it must not be stored or reported. `type` names the system
   * that has issued the voucher.
   */
  getEvoucherQrcode: (userId: string, voucherCode: string, type?: string) =>
    send<{ qrcode?: string; expired?: boolean }>('post', userPath(userId, 'zuduvouchers', 'qrcode'), {
      voucherCode,
      type,
    }),
  /** Asks the shop to tell a member when a product is back in stock. */
  modifyStockAlarm: (params: StockAlarm) =>
    MemberClient.post<ApiResult<unknown>>(`${EnvConfig.HybrisSchema}/customers/notifyMeAdd`, {
      params: { ...params, $config: { newApi: true, action: '添加或移除到货提醒' } },
    }),
};
