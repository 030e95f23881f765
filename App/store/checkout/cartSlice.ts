/*
 * Defines the checkout's share of the cart state and its actions. `initial` and `Later` together
 * give the state's type, `setters` return the fields that they change, and `requests` return what
 * a worker or reducer needs to act on. Callbacks travel inside the request actions, so a caller
 * can learn the outcome without watching the state.
 */
import type { ServerMessage } from '@/services/base/records';
import type { CartValidationQuery } from '@/services/cart/CartApi';
import type { CheckoutPageInfo } from '@/services/cart/records';
import type { ApiError } from '@/services/http/options';
import type { PlacedOrder } from '@/services/orders/records';
import type { OrderPayload } from '@/services/payment/PaymentApi';
import { type CheckoutSummary, checkoutSummary } from '@/utils/cart/checkoutSummary';
import type { OnRefusal } from '../payment/refusals';

type Fields = Readonly<Record<string, unknown>>;

/**
 * `State` takes its types from these values, so the assertions widen them. A bare `{}` would
 * declare no fields to read.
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
  /** Where the shopper last went or returned from, such as "Login" or "CheckoutOOS". */
  lastRoute: '',
  shopbackid: '',
  isOverTender: false,
  blackScreen: false,
  useEVoucherIsOverTender: false as boolean | undefined,
};

/**
 * These fields have no starting value and are undefined until something sets them, so readers must
 * allow for that.
 */
export interface Later {
  loadCheckoutApi?: boolean;
  orderNo?: string;
  specialInstructions?: string;
  needScrollToSummary?: boolean;
}
type State = typeof initial & Later;

/**
 * A parameter's name is also the name of the state field, so renaming one changes which field is
 * written.
 */
export const setters = {
  getCheckoutTncSuccess: (tooltip: State['tooltip']) => ({ tooltip }),
  placeOrderCheckoutSuccess: (orderWsDTO: Fields) => ({ orderWsDTO }),
  saveOrderNo: (orderNo: string) => ({ orderNo }),
  setBlackScreen: (blackScreen: boolean) => ({ blackScreen }),
  setCheckoutEssentialLoadingApi: (checkoutEssentialLoading: boolean) => ({ checkoutEssentialLoading }),
  // Covers the whole load of the checkout, while `checkoutEssentialLoading` is already cleared
  // once the cart has been reloaded.
  setCheckoutLoadingApi: (loadCheckoutApi: boolean) => ({ loadCheckoutApi }),
  setCheckoutMessage: (appMsg: readonly ServerMessage[]) => ({ appMsg }),
  // Without an argument this gives undefined, the starting value, and so clears the error.
  setDeliveryRemarkError: (deliveryRemarkError?: unknown) => ({ deliveryRemarkError }),
  setIsOverTender: (isOverTender: boolean) => ({ isOverTender }),
  setLastRoute: (lastRoute: string) => ({ lastRoute }),
  setNeedScrollToSummary: (needScrollToSummary: boolean) => ({ needScrollToSummary }),
  setShopbackid: (shopbackid: string) => ({ shopbackid }),
  setSpecialInstructions: (specialInstructions: string) => ({ specialInstructions }),
} satisfies Record<string, (...args: never[]) => Partial<State>>;

type OnFailure = (error?: unknown) => void;

export const requests = {
  /** `isInForce`: the server has just answered about this cart, so everything can be requested at once. */
  getCheckoutInit: (shouldToCheckout?: boolean, onSuccess?: () => void, isInForce?: boolean) => ({
    shouldToCheckout,
    onSuccess,
    isInForce,
  }),
  // A text names what has changed, such as "coupon" or "deliveryAddress", and decides which
  // loading state appears. An object is used as the request's options and can carry
  // `shouldToCheckout`.
  getCheckoutPageInfo: (params?: string | object) => ({ params }),
  /** The summary contains translated texts, which a reducer can't look up. */
  getCheckoutPageInfoSuccess: (data: CheckoutPageInfo) => ({ data, summary: checkoutSummary(data) }),
  // `getCheckoutPageInfo` in `loading.ts` sends this without data when the answer has no fields. A
  // request that throws ends there without this action.
  getCheckoutPageInfoFailure: (data?: unknown) => ({ data }),
  getCheckoutTnc: () => ({}),
  sendDeliveryRemark: (deliveryRemark: string, onSuccess?: () => void, onFailure?: OnFailure) => ({
    deliveryRemark,
    onSuccess,
    onFailure,
  }),
  placeOrderValidate: (
    payload: CartValidationQuery,
    onSuccess?: () => void,
    onFailure?: (refusal: ApiError) => void,
  ) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  // On success the callback receives the placed order, unlike that of `placeOrderValidate`, which
  // gets nothing.
  placeOrderCheckout: (payload: OrderPayload, onSuccess?: (order: PlacedOrder) => void, onFailure?: OnRefusal) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  placeOrderCheckoutFailure: (error?: unknown) => ({ error }),
  releaseOrder: (orderCode: string) => ({ orderCode }),
  payDoneAndLeave: (page: string) => ({ page }),
};
