import type { CheckoutComponent, PspCode } from '@/services/payment/CheckoutPaymentApi';
import { defineActions, mergeHandlers } from '../defineActions';

export const INITIAL_STATE = {
  postNotifyFromPaymentResponse: undefined as unknown,
  getDbsPayWithPointsResponse: undefined as unknown,
  error: null as true | null,
  fetching: true,
  /** How long (s) the last visit to the payment page took. */
  checkoutTime: 0,
  /** What the shop says about taking back bottles: a remark and a banner, each in its place. */
  recycleContent: null as readonly (CheckoutComponent | undefined)[] | null,
  /** The shopper wants bottles to be taken back. */
  needRecycle: false,
};
type State = typeof INITIAL_STATE;

const FAILED = { fetching: false, error: true } as const;
const setters = {
  postNotifyFromPaymentSuccess: (postNotifyFromPaymentResponse: unknown) => ({ postNotifyFromPaymentResponse }),
  postNotifyFromPaymentFailure: () => FAILED,
  checkoutTime: (checkoutTime: number) => ({ checkoutTime }),
  getDbsPayWithPointsSuccess: (getDbsPayWithPointsResponse: unknown) => ({ getDbsPayWithPointsResponse }),
  getDbsPayWithPointsFailure: () => FAILED,
  getPlasticBottleRecycleContentSuccess: (recycleContent: State['recycleContent']) => ({ recycleContent }),
  setNeedRecycle: (needRecycle: boolean) => ({ needRecycle }),
} satisfies Record<string, (...args: never[]) => Partial<State>>;

type Done = (answer: unknown) => void;
const { creators, types, reducerOf } = defineActions({
  ...setters,
  postNotifyFromPayment: (
    payload: { pspCode: PspCode; linkData: string },
    onSuccess?: Done,
    onFailure?: () => void,
  ) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  dbsPayWithPoints: (payload: { orderId: string }, onSuccess?: Done, onFailure?: () => void) => ({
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
  POST_NOTIFY_FROM_PAYMENT: (state) => ({ ...state, error: null }),
});
