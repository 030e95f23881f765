/*
 * Describes the checkout's part of the cart state, without any logic of its own. `initial` and
 * `Later` together give the type of the state. `setters` turn arguments into the fields to change,
 * while `requests` only pack arguments and callbacks for the code that does the work. The two meet
 * when that code reports its result: the worker of `setPaymentMode` in `extras.ts`, for example,
 * puts `setPaymentModesSuccess` once the mode is chosen.
 */
import type { CheckoutPageInfo, PaymentModeRecord } from '@/services/cart/records';
import type { ServerMessage } from '@/services/base/records';
import type { CheckoutSummary } from '@/utils/cart/checkoutSummary';

type Fields = Readonly<Record<string, unknown>>;
interface PaymentMethod {
  /** The payment mode's code. */
  key?: string;
  name?: string;
  icon?: string;
}

/**
 * The type of the state is derived from these values. The casts widen it where the start value
 * says too little: a bare `{}` or `[]` would not tell which fields or items may follow.
 */
export const initial = {
  checkoutEssentialLoading: true,
  checkoutSummaryInfo: { grossFee: 0 } as CheckoutSummary,
  checkoutSupplier: [] as readonly unknown[],
  cartSummaryInfo: {} as { totalChecked?: unknown },
  /** The order that was placed last. */
  orderWsDTO: {} as Fields,
  /** The shop's own texts for the terms. */
  tooltip: {} as { checkout2?: string; checkout3?: string },
  appMsg: [] as readonly ServerMessage[],
  deliveryRemarkError: undefined as unknown,
  /** Where the shopper last left to, or came back from. */
  lastRoute: '',
  shopbackid: '',
  isPaymentError: false as boolean | undefined,
  isOverTender: false,
  blackScreen: false,

  payMode: '',
  paymentMethodList: [] as readonly PaymentMethod[],
  paymentModeList: [] as readonly PaymentModeRecord[] | undefined,
  paymentMethodName: '',
  enetSixDigitMatch: false,
  /** The saved card that was chosen for a bank offer. */
  setBankCardId: '' as string | null,
  haveSupportedBank: false,
  haveWcSupportedBank: false,
  useEVoucherIsOverTender: false as boolean | undefined,
};

/**
 * These fields are missing until a setter first gives them, so readers must expect undefined. In
 * `initial` they would need a start value.
 */
export interface Later {
  loadCheckoutApi?: boolean;
  orderNo?: string;
  specialInstructions?: string;
  needScrollToSummary?: boolean;
  payError?: boolean;
  payErrorCode?: string | number;
  payErrorMessage?: string;
  paymentCardId?: string | null;
  saveCardInd?: boolean;
  sixDigit?: string;
  bankCardNumber?: string;
}
type State = typeof initial & Later;

/**
 * Each setter returns just the fields that it changes. `satisfies` checks them against the state,
 * yet keeps the exact parameters of each setter for its callers; `never[]` is what lets setters
 * with different parameters pass.
 */
export const setters = {
  getCheckoutTncSuccess: (tooltip: State['tooltip']) => ({ tooltip }),
  getPaymentMethodListSuccess: (paymentMethodList: readonly PaymentMethod[]) => ({ paymentMethodList }),
  getPaymentModesSuccess: (paymentModeList?: readonly PaymentModeRecord[]) => ({ paymentModeList }),
  // The code and message of the error stay in place; the next `showPayError` replaces both, with
  // undefined if they are not given.
  hidePayError: () => ({ payError: false }),
  placeOrderCheckoutSuccess: (orderWsDTO: Fields) => ({ orderWsDTO }),
  saveOrderNo: (orderNo: string) => ({ orderNo }),
  setBankCardId: (id: string | null) => ({ setBankCardId: id }),
  setBankCardNumberSuccess: (bankCardNumber?: string) => ({ bankCardNumber }),
  setBlackScreen: (blackScreen: boolean) => ({ blackScreen }),
  setCheckoutEssentialLoadingApi: (checkoutEssentialLoading: boolean) => ({ checkoutEssentialLoading }),
  setCheckoutLoadingApi: (loadCheckoutApi: boolean) => ({ loadCheckoutApi }),
  setCheckoutMessage: (appMsg: readonly ServerMessage[]) => ({ appMsg }),
  setDeliveryRemarkError: (deliveryRemarkError?: unknown) => ({ deliveryRemarkError }),
  setEnetSixDigitMatch: (enetSixDigitMatch: boolean) => ({ enetSixDigitMatch }),
  setHaveSupportedBank: (haveSupportedBank: boolean) => ({ haveSupportedBank }),
  setHaveWcSupportedBank: (haveWcSupportedBank: boolean) => ({ haveWcSupportedBank }),
  setIsOverTender: (isOverTender: boolean) => ({ isOverTender }),
  setLastRoute: (lastRoute: string) => ({ lastRoute }),
  setNeedScrollToSummary: (needScrollToSummary: boolean) => ({ needScrollToSummary }),
  setPaymentError: (isPaymentError?: boolean) => ({ isPaymentError }),
  setPaymentMethodName: (paymentMethodName: string) => ({ paymentMethodName }),
  // Mode and card belong together: without a card, the result still contains `paymentCardId` as
  // undefined, so that an earlier card does not stay with the new mode. `setPaymentModesSuccess`
  // names only the mode and leaves the card alone.
  setPaymentMethodSuccess: (payMode: string, paymentCardId?: string | null) => ({ payMode, paymentCardId }),
  setPaymentModesSuccess: (payMode: string) => ({ payMode }),
  setSaveCardInd: (saveCardInd?: boolean) => ({ saveCardInd }),
  setShopbackid: (shopbackid: string) => ({ shopbackid }),
  setSixDigit: (sixDigit?: string) => ({ sixDigit }),
  setSpecialInstructions: (specialInstructions: string) => ({ specialInstructions }),
  showPayError: (payErrorCode?: string | number, payErrorMessage?: string) => ({
    payError: true,
    payErrorCode,
    payErrorMessage,
  }),
} satisfies Record<string, (...args: never[]) => Partial<State>>;

type Failed = (error?: unknown) => void;
/**
 * `setPaymentMode` in `extras.ts` reads these: `bypass` stores the mode without sending it,
 * `isShow3DotLoading` shows the overlay instead of setting `loadCheckoutApi`, and only
 * `dismissLoading: false` leaves the loading state on afterwards.
 */
export interface ChosenPayment {
  payMode?: string;
  enroll?: boolean;
  bypass?: boolean;
  isShow3DotLoading?: boolean;
  dismissLoading?: boolean;
}

/**
 * Callbacks travel inside the action, so the worker can answer its caller directly.
 */
export const requests = {
  getCheckoutInit: (shouldToCheckout?: boolean, onSuccess?: () => void) => ({ shouldToCheckout, onSuccess }),
  getCheckoutPageInfo: (params?: string | object) => ({ params }),
  getCheckoutPageInfoSuccess: (data: CheckoutPageInfo) => ({ data }),
  getCheckoutPageInfoFailure: (data?: unknown) => ({ data }),
  getCheckoutTnc: () => ({}),
  sendDeliveryRemark: (deliveryRemark: string, onSuccess?: () => void, onFailure?: Failed) => ({
    deliveryRemark,
    onSuccess,
    onFailure,
  }),
  createPreOrder: (params?: object) => ({ params }),
  createPreOrderFailure: (data?: unknown) => ({ data }),
  placeOrderValidate: (payload: object, onSuccess?: (answer: unknown) => void, onFailure?: Failed) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  placeOrderCheckout: (payload: object, onSuccess?: (order: unknown) => void, onFailure?: Failed) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  placeOrderCheckoutFailure: (error?: unknown) => ({ error }),
  releaseOrder: (orderCode: string) => ({ orderCode }),
  payDoneAndLeave: (page: string) => ({ page }),

  getPaymentMethodList: (payload?: unknown) => ({ payload }),
  getPaymentMethodListFailure: (data?: unknown) => ({ data }),
  getPaymentModes: (onSuccess?: (modes?: readonly PaymentModeRecord[]) => void, onFailure?: Failed) => ({
    onSuccess,
    onFailure,
  }),
  getPaymentModesFailure: () => ({}),
  // The mode may be null here, but `setPaymentMethodSuccess` takes only a string.
  setPaymentMethod: (payMode: string | null, paymentCardId?: string | null, callback?: () => void) => ({
    payMode,
    paymentCardId,
    callback,
  }),
  setPaymentModes: (payMode: string, onSuccess?: () => void, onFailure?: Failed) => ({ payMode, onSuccess, onFailure }),
  setPaymentModesFailure: (error?: unknown) => ({ error }),
  setPaymentModesEmpty: (payMode?: string) => ({ payMode }),
  // A plain string is short for an object with just `payMode`. The worker calls `onFailure`
  // without an error.
  setPaymentMode: (payload: string | ChosenPayment, onSuccess?: () => void, onFailure?: Failed) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  setCreditCard: (creditCardId: string) => ({ creditCardId }),
  removeCreditCard: (payload: string) => ({ payload }),
  startGetCreditCardList: () => ({}),
};
