/*
 * Defines the state of the checkout, the actions that change it and its reducer. Each setter
 * returns just the fields that it changes, and serves both as action creator and, through
 * `mergeHandlers`, as reducer handler. The remaining actions start work elsewhere and carry what
 * that work needs, such as a payload and callbacks.
 */
import type { CheckoutComponent, PspCode } from '@/services/payment/CheckoutPaymentApi';
import { defineActions, mergeHandlers } from '../defineActions';

export const INITIAL_STATE = {
  postNotifyFromPaymentResponse: undefined as unknown,
  getDbsPayWithPointsResponse: undefined as unknown,
  error: null as true | null,
  fetching: true,
  /** Duration of the last visit to the payment page, in seconds. */
  checkoutTime: 0,
  /** The shop's content about recycling plastic bottles: a remark and a banner, always in this order. */
  recycleContent: null as readonly (CheckoutComponent | undefined)[] | null,
  /** The shopper wants plastic bottles to be collected for recycling. */
  needRecycle: false,
};
type State = typeof INITIAL_STATE;

/**
 * Shared by both payment failures, so that each ends the fetching state and raises the error
 * together.
 */
const FAILED = { fetching: false, error: true } as const;
/**
 * `satisfies` checks that each setter returns fields of the state, yet keeps the exact parameter
 * types for the creators.
 */
const setters = {
  postNotifyFromPaymentSuccess: (postNotifyFromPaymentResponse: unknown) => ({ postNotifyFromPaymentResponse }),
  postNotifyFromPaymentFailure: () => FAILED,
  checkoutTime: (checkoutTime: number) => ({ checkoutTime }),
  getDbsPayWithPointsSuccess: (getDbsPayWithPointsResponse: unknown) => ({ getDbsPayWithPointsResponse }),
  getDbsPayWithPointsFailure: () => FAILED,
  getPlasticBottleRecycleContentSuccess: (recycleContent: State['recycleContent']) => ({ recycleContent }),
  setNeedRecycle: (needRecycle: boolean) => ({ needRecycle }),
} satisfies Record<string, (...args: never[]) => Partial<State>>;

type OnSuccess = (answer: unknown) => void;
const { creators, types, reducerOf } = defineActions({
  ...setters,
  postNotifyFromPayment: (
    payload: { pspCode: PspCode; linkData: string },
    onSuccess?: OnSuccess,
    onFailure?: () => void,
  ) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  dbsPayWithPoints: (payload: { orderId: string }, onSuccess?: OnSuccess, onFailure?: () => void) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  getPlasticBottleRecycleContent: () => ({}),
});
export default creators;
export const CheckoutTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  // The one request with a handler of its own: a new attempt takes back the `error: true` of an
  // earlier failure.
  POST_NOTIFY_FROM_PAYMENT: (state) => ({ ...state, error: null }),
});
