import type { PaymentModeRecord } from '@/services/cart/records';

interface PaymentMethod {
  /** The payment mode's code. */
  key?: string;
  name?: string;
  icon?: string;
}
export interface ChosenPayment {
  payMode?: string;
  enroll?: boolean;
  bypass?: boolean;
  isShow3DotLoading?: boolean;
  dismissLoading?: boolean;
  /** Selected by the checkout, not by the shopper. */
  isPreselected?: boolean;
}

export const initial = {
  isPaymentError: false as boolean | undefined,
  payMode: '',
  paymentMethodList: [] as readonly PaymentMethod[],
  paymentModeList: [] as readonly PaymentModeRecord[] | undefined,
  paymentMethodName: '',
  /** ID of the chosen saved card. */
  setBankCardId: '' as string | null,
  haveSupportedBank: false,
  haveWcSupportedBank: false,
};

export interface Later {
  payError?: boolean;
  payErrorCode?: string | number;
  payErrorMessage?: string;
  paymentCardId?: string | null;
  saveCardInd?: boolean;
  sixDigit?: string;
  bankCardNumber?: string;
  /** GUID of the cart that is being paid for, until the server has confirmed whether it was paid. */
  cartInDoubt?: string;
}
type State = typeof initial & Later;

export const setters = {
  getPaymentMethodListSuccess: (paymentMethodList: readonly PaymentMethod[]) => ({ paymentMethodList }),
  getPaymentModesSuccess: (paymentModeList?: readonly PaymentModeRecord[]) => ({ paymentModeList }),
  hidePayError: () => ({ payError: false }),
  setBankCardId: (id: string | null) => ({ setBankCardId: id }),
  setBankCardNumberSuccess: (bankCardNumber?: string) => ({ bankCardNumber }),
  setCartInDoubt: (cartInDoubt?: string) => ({ cartInDoubt }),
  setHaveSupportedBank: (haveSupportedBank: boolean) => ({ haveSupportedBank }),
  setHaveWcSupportedBank: (haveWcSupportedBank: boolean) => ({ haveWcSupportedBank }),
  setPaymentError: (isPaymentError?: boolean) => ({ isPaymentError }),
  setPaymentMethodName: (paymentMethodName: string) => ({ paymentMethodName }),
  setPaymentMethodSuccess: (payMode: string, paymentCardId?: string | null) => ({ payMode, paymentCardId }),
  setPaymentModesSuccess: (payMode: string) => ({ payMode }),
  setSaveCardInd: (saveCardInd?: boolean) => ({ saveCardInd }),
  setSixDigit: (sixDigit?: string) => ({ sixDigit }),
  showPayError: (payErrorCode?: string | number, payErrorMessage?: string) => ({
    payError: true,
    payErrorCode,
    payErrorMessage,
  }),
} satisfies Record<string, (...args: never[]) => Partial<State>>;

type OnFailure = (error?: unknown) => void;

export const requests = {
  getPaymentMethodList: (payload?: unknown) => ({ payload }),
  getPaymentMethodListFailure: (data?: unknown) => ({ data }),
  getPaymentModes: (onSuccess?: (modes?: readonly PaymentModeRecord[]) => void, onFailure?: OnFailure) => ({
    onSuccess,
    onFailure,
  }),
  getPaymentModesFailure: () => ({}),
  setPaymentMethod: (payMode: string | null, paymentCardId?: string | null, callback?: () => void) => ({
    payMode,
    paymentCardId,
    callback,
  }),
  setPaymentModes: (payMode: string, onSuccess?: () => void, onFailure?: OnFailure) => ({
    payMode,
    onSuccess,
    onFailure,
  }),
  setPaymentModesFailure: (error?: unknown) => ({ error }),
  setPaymentModesEmpty: (payMode?: string) => ({ payMode }),
  setPaymentMode: (payload: string | ChosenPayment, onSuccess?: () => void, onFailure?: OnFailure) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  setCreditCard: (creditCardId: string) => ({ creditCardId }),
  removeCreditCard: (payload: string) => ({ payload }),
};
