/*
 * Holds the part of the cart state that deals with coupons, vouchers, bank offers and point
 * redemption, along with the functions that build its action payloads. `initial` gives the
 * starting values, and `State` is derived from it plus the fields that exist only later. The
 * functions in `setters` return patches whose keys are state fields. Those in `requests` return
 * arguments under neutral keys such as `data`, `params` or `payload`, often with callbacks, so
 * their results describe work or an outcome rather than new field values.
 */
import type { AppliedVoucher, BankOffers, CartProduct } from '@/services/cart/records';

/**
 * Unlisted properties read as `unknown`, so they have to be narrowed before use. Read-only applies
 * to the top level alone.
 */
type Fields = Readonly<Record<string, unknown>>;
/** An e-coupon or e-voucher of the shopper, with the name shown in lists. */
export interface OwnVoucher extends Fields {
  /** 2 for an e-voucher */
  promotionType?: number;
  promotionName?: string;
  currency?: string;
  price?: number;
  expiredDate?: string | number;
  name?: string;
  code?: string;
  description?: string;
  igcValue?: number;
  startDate?: string | number;
  endDate?: string | number;
  terms?: string;
}
interface BankPromotion extends Fields {
  supportPaymentMethod?: unknown;
  creditCardPrifix?: unknown;
  promotionSegmentCode?: string;
}

/**
 * The casts matter because `State` is inferred from this object: a bare `null` or `[]` would give
 * a type too narrow for the values the setters put there.
 */
export const initial = {
  /** The applied promotion code that the shopper typed. */
  inputCouponCode: undefined as ({ code?: string } & Fields) | null | undefined,
  inputCouponError: '',
  ecoupon: null as Fields | null,
  evoucherList: [] as readonly Fields[],
  ecouponAndEvoucherList: [] as readonly OwnVoucher[],
  bankOfferList: {} as BankOffers,
  setbankOfferList: [] as readonly unknown[],
  bankPromotion: null as BankPromotion | null | undefined,
  bankPromotionList: [] as readonly BankPromotion[],
  /** The bank offer that requires the card enrolment in progress. */
  bankPromotionAfterEnrol: null as Fields | null,
  redemptionList: {} as { products?: readonly CartProduct[] },
};

/**
 * These have no starting value, so readers must handle `undefined` until the matching setter has
 * run.
 */
export interface Later {
  inputCouponSuccessTime?: number;
  inputCouponErrorTime?: number;
  appliedEcouponAndEvoucher?: readonly AppliedVoucher[];
}
type State = typeof initial & Later;

export const setters = {
  // Called without a list, this still returns the key with `undefined`, so spreading the patch
  // over the state clears the earlier list.
  getAppliedEcouponAndEvoucherSuccess: (appliedEcouponAndEvoucher?: readonly AppliedVoucher[]) => ({
    appliedEcouponAndEvoucher,
  }),
  /** An error is stored in the same field, where the bank-offer sheet reads it. */
  getBankOfferFailure: (failure?: Fields) => ({ bankOfferList: failure ?? {} }),
  // Replaces the whole field, including a failure stored there before.
  getBankOfferSuccess: (bankOfferList: BankOffers) => ({ bankOfferList }),
  getBankPromotionListSuccess: (bankPromotionList: readonly BankPromotion[]) => ({ bankPromotionList }),
  setBankPromotion: (bankPromotion?: BankPromotion | null) => ({ bankPromotion }),
  setBankPromotionAfterEnrol: (bankPromotionAfterEnrol: Fields | null) => ({ bankPromotionAfterEnrol }),
  setEcoupon: (ecoupon: Fields | null) => ({ ecoupon }),
  setEvoucherList: (evoucherList: readonly Fields[]) => ({ evoucherList }),
  // Applying the same code twice yields an equal code but a later time. An earlier
  // `inputCouponError` is not part of this patch.
  setInputCouponCodeSuccess: (inputCouponCode: State['inputCouponCode']) => ({
    inputCouponCode,
    inputCouponSuccessTime: Date.now(),
  }),
  // The time is also stamped when the text is empty or the same as before, so a new time alone
  // does not mean there is an error to show.
  setInputCouponError: (inputCouponError: string) => ({ inputCouponError, inputCouponErrorTime: Date.now() }),
  setRedemptionList: (redemptionList: State['redemptionList']) => ({ redemptionList }),
} satisfies Record<string, (...args: never[]) => Partial<State>>;

/**
 * `Callback` only signals completion, whereas `Answered` also receives the answer.
 */
type Callback = () => void;
type Answered = (answer: unknown) => void;
type OnFailure = (error?: unknown) => void;
export type VoucherCode = Pick<AppliedVoucher, 'type' | 'voucherCode' | 'voucherSourceType'>;

export const requests = {
  setInputCouponCode: (promotionCode?: string, shouldBack?: boolean | string) => ({ promotionCode, shouldBack }),
  getEcouponAndEvoucherList: () => ({}),
  // Returns the list under `data`, not as `ecouponAndEvoucherList`, so unlike a setter's result it
  // is no patch of that field.
  getEcouponAndEvoucherListSuccess: (data: readonly OwnVoucher[]) => ({ data }),
  getEcouponAndEvoucherListFailure: (data?: unknown) => ({ data }),
  getAppliedEcouponAndEvoucher: (checkOverTender?: boolean) => ({ checkOverTender }),
  getAppliedEcouponAndEvoucherFailure: (errors?: unknown) => ({ errors }),
  appliedEcouponAndEvoucher: () => ({}),
  applyCouponAndVoucher: (params?: object) => ({ params }),
  removeCouponAndVoucher: (params?: object) => ({ params }),
  addPromotionCode: (params: { couponId: string }) => ({ params }),
  removeCouponCode: (params: { couponId: string }) => ({ params }),
  addVoucherCode: (params: { voucherId: string }) => ({ params }),
  removeVoucherCode: (params: { voucherId: string }) => ({ params }),
  // Each entry wraps its voucher, so the first code is at `data[0].data.voucherCode`.
  addCouponVoucher: (data: readonly { data: VoucherCode }[]) => ({ data }),
  /** `onFailure` is always called, even after a success. */
  removeCouponVoucher: (
    data: VoucherCode | readonly { data: VoucherCode }[],
    onSuccess?: Callback,
    onFailure?: OnFailure,
  ) => ({
    data,
    onSuccess,
    onFailure,
  }),
  getAutoApplyCouponsWithRewardAmount: (onSuccess?: Answered, onFailure?: OnFailure) => ({ onSuccess, onFailure }),
  autoApplyCoupon: (onSuccess?: Answered, onFailure?: OnFailure) => ({ onSuccess, onFailure }),
  validateCoupon: (payload: unknown, onSuccess?: Answered, onFailure?: OnFailure) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  deleteValidatedCoupon: (payload: unknown, onSuccess?: Answered, onFailure?: OnFailure) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  getBankOffer: (params?: object) => ({ params }),
  // `isShowPopup` comes after the callbacks, so a caller without them writes `setBankOffer(uid,
  // undefined, undefined, true)`.
  setBankOffer: (bankDayUid: string, onSuccess?: Answered, onFailure?: OnFailure, isShowPopup?: boolean) => ({
    bankDayUid,
    onSuccess,
    onFailure,
    isShowPopup,
  }),
  setBankOfferSuccess: (data?: unknown) => ({ data }),
  setBankOfferFailure: (data?: unknown) => ({ data }),
  deleteBankOffer: (data?: unknown) => ({ data }),
  getBankPromotionList: () => ({}),
  getBankPromotionListFailure: (data?: unknown) => ({ data }),
  applyBankPromotion: (params: object) => ({ params }),
  removeBankPromotion: (params?: { uid?: string }, onSuccess?: Answered, onFailure?: OnFailure) => ({
    params,
    onSuccess,
    onFailure,
  }),
  setRedeemCfPoint: (payload: string, onSuccess?: Callback, onFailure?: OnFailure) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  setRedeemCfPointSuccess: (payload?: unknown) => ({ payload }),
  // The callbacks start at the second position. As `payload` is `unknown`, a callback passed first
  // compiles but ends up as the payload.
  removeRedeemCfPoint: (payload?: unknown, onSuccess?: Callback, onFailure?: OnFailure) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  removeRedeemCfPointSuccess: (payload?: unknown) => ({ payload }),
  getRedemptionList: () => ({}),
};
