import type { CheckoutPageInfo } from '@/services/cart/records';
import type { ServerMessage } from '@/services/base/records';
import type { CheckoutSummary } from '@/utils/cart/checkoutSummary';

type Fields = Readonly<Record<string, unknown>>;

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
  isOverTender: false,
  blackScreen: false,
  useEVoucherIsOverTender: false as boolean | undefined,
};

export interface Later {
  loadCheckoutApi?: boolean;
  orderNo?: string;
  specialInstructions?: string;
  needScrollToSummary?: boolean;
}
type State = typeof initial & Later;

export const setters = {
  getCheckoutTncSuccess: (tooltip: State['tooltip']) => ({ tooltip }),
  placeOrderCheckoutSuccess: (orderWsDTO: Fields) => ({ orderWsDTO }),
  saveOrderNo: (orderNo: string) => ({ orderNo }),
  setBlackScreen: (blackScreen: boolean) => ({ blackScreen }),
  setCheckoutEssentialLoadingApi: (checkoutEssentialLoading: boolean) => ({ checkoutEssentialLoading }),
  setCheckoutLoadingApi: (loadCheckoutApi: boolean) => ({ loadCheckoutApi }),
  setCheckoutMessage: (appMsg: readonly ServerMessage[]) => ({ appMsg }),
  setDeliveryRemarkError: (deliveryRemarkError?: unknown) => ({ deliveryRemarkError }),
  setIsOverTender: (isOverTender: boolean) => ({ isOverTender }),
  setLastRoute: (lastRoute: string) => ({ lastRoute }),
  setNeedScrollToSummary: (needScrollToSummary: boolean) => ({ needScrollToSummary }),
  setShopbackid: (shopbackid: string) => ({ shopbackid }),
  setSpecialInstructions: (specialInstructions: string) => ({ specialInstructions }),
} satisfies Record<string, (...args: never[]) => Partial<State>>;

type Failed = (error?: unknown) => void;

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
};
