import { MemberClient } from '@/services/http/clients';
import { commerceUrl } from '@/services/http/commerce';
import type { ApiResult, CallOptions } from '@/services/http/options';

/** How much of an order can be paid with the card's points, in Hong Kong dollars. */
export interface RedemptionInfo {
  availablePointBalance?: number;
  minimumMoneyToRedeem?: number;
  maximumMoneyToRedeem?: number;
  /** The value of one point. */
  programConversionRate?: number;
  /** Redeeming at least this amount earns an e-voucher. */
  targetAmount?: number;
  /** How many e-vouchers the member can still earn. */
  personalQuota?: number;
  voucherAmount?: number;
}
export interface RedeemRequest {
  orderCode: string;
  transactionAmount: number;
  giveEVoucher?: true;
}
export interface Redemption {
  maskedCardNumber?: string;
  redeemedPoint?: number;
  transactionAmount?: number;
}

const pathOf = (action: string, userId = 'current') => commerceUrl(['users', userId, 'citiPayWithPoints', action]);

/** The data contains phone numbers and one-time codes, which must not be logged. */
const post = async <T>(action: string, data: object, options: CallOptions = {}) => {
  const params = { $config: { ...options, newApi: true, data } };
  return (await MemberClient.json<ApiResult<T>>(pathOf(action), { params }, { isSecret: true })).data;
};

/** Pays part of a placed order with the points of the card that was used for it. */
export const CitiPointApi = {
  citiGetOTP: (payload: { orderCode: string; mobile: string; mobileCountryCode: string }) =>
    post<object>('getOTP', payload, { errorAction: 'alert' }),
  citiVerifyOTP: (payload: { orderCode: string; otpCode: string }) => post<object>('verifyOTP', payload),
  citiIsFirstTimeUser: (userId: string, payload: { orderCode: string }) =>
    MemberClient.get<ApiResult<{ isFirstTimeUser?: boolean }>>(pathOf('isFirstTimeUser', userId), {
      params: { ...payload, $config: { newApi: true, action: 'citiIsFirstTimeUser', errorAction: 'alert' } },
    }),
  citiRedemptionInfo: async (payload: { orderCode: string; fields: 'FULL' }) => {
    const params = { ...payload, $config: { newApi: true, errorAction: 'alert' } } as const;
    return (await MemberClient.get<ApiResult<RedemptionInfo>>(pathOf('redemptionInfo'), { params })).data;
  },
  citiRedeem: (payload: RedeemRequest) => post<Redemption>('redeem', payload),
};
