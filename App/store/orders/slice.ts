import type {
  Consent,
  DeliveryReview,
  Order,
  OrderListQuery,
  OrderReviews,
  Pagination,
  PhysicalOrder,
  PhysicalOrderPage,
  ReorderItem,
  ReturnRequest,
  SurveyAnswer,
} from '@/services/orders/records';
import { defineActions, resetExcept, mergeHandlers } from '../defineActions';

interface PageInfo extends Pagination {
  /** The number of pages, and the order statuses that were requested. */
  numOfPages?: number;
  statuses?: string;
}
interface Page {
  list: readonly Order[];
  params?: PageInfo;
}

const FIRST_PAGE: PageInfo = { currentPage: 0, pageSize: 10, numOfPages: 0 };
export const INITIAL_STATE = {
  orderHistoryList: null as readonly Order[] | null,
  orderHistoryPageInfo: FIRST_PAGE as PageInfo | undefined,
  expressOrderHistoryList: null as readonly Order[] | null,
  expressOrderHistoryPageInfo: FIRST_PAGE as PageInfo | undefined,
  /** Receipts of the last loaded page. */
  physicalOrderHistoryList: null as readonly PhysicalOrder[] | null,
  physicalOrderHistoryPageInfo: {} as Pagination | undefined,
  orderDetail: {} as Order,
  recentOrder: {} as Order,
  /** The order shown on the thank-you page. */
  orderInfo: {} as Order,
  returnInfo: {} as ReturnRequest,
  reorder: [] as readonly ReorderItem[],
  ratingLabel: [] as readonly string[] | undefined,
  ratingData: [] as unknown,
  deliveryServiceReview: {} as Partial<DeliveryReview>,
  /** Key of the affiliate whose link brought the shopper here, until the app closes. */
  ssKey: '',
  /** Survey answers given since the app was opened. */
  orderInstantSurveyDetail: [] as readonly SurveyAnswer[],
  fetching: true,
  error: null as true | null,
};
export type OrderState = typeof INITIAL_STATE;

const LOADED = { fetching: false, error: null };
const FAILED = { fetching: false, error: true } as const;

const setters = {
  getOrderHistoryListFailure: () => FAILED,
  getRecentOrderSuccess: (recentOrder: Order) => ({ recentOrder, ...LOADED }),
  getRecentOrderFailure: () => FAILED,
  getOrderDetailSuccess: (orderDetail: Order) => ({ orderDetail, ...LOADED }),
  getOrderDetailFailure: () => FAILED,
  getPhysicalOrderHistoryListSuccess: ({ orderHistory = [], pagination }: PhysicalOrderPage) => ({
    physicalOrderHistoryList: orderHistory,
    physicalOrderHistoryPageInfo: pagination,
    ...LOADED,
  }),
  getPhysicalOrderHistoryListFailure: () => FAILED,
  getReorderSuccess: (reorder: readonly ReorderItem[]) => ({ reorder, ...LOADED }),
  getReorderFailure: () => FAILED,
  getRatingLabelSuccess: (ratingLabel?: readonly string[]) => ({ ratingLabel, ...LOADED }),
  addToRatingSuccess: (ratingData: unknown) => ({ ratingData, ...LOADED }),
  getOrderInfoSuccess: (orderInfo: Order) => ({ orderInfo }),
  getOrderInfoFailure: () => FAILED,
  postDeliveryServiceReviewSuccess: (deliveryServiceReview: DeliveryReview) => ({ deliveryServiceReview }),
  getReturnInfoSuccess: (returnInfo: ReturnRequest) => ({ returnInfo }),
  resetOrderDetail: () => ({ orderDetail: INITIAL_STATE.orderDetail }),
  setSsKey: (ssKey: string) => ({ ssKey }),
  setOrderInstantSurveyDetail: (orderInstantSurveyDetail: readonly SurveyAnswer[]) => ({ orderInstantSurveyDetail }),
} satisfies Record<string, (...args: never[]) => Partial<OrderState>>;

type OnSuccess<Answer> = (answer: Answer) => void;
type OnFailure = (error: unknown) => void;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  /** `onFinally` is called after every outcome. */
  getOrderHistoryList: (
    params: OrderListQuery & { onSuccess?: OnSuccess<readonly Order[]>; onFinally?: () => void },
  ) => ({
    params,
  }),
  getLatestOrderList: (onSuccess?: OnSuccess<unknown>) => ({ onSuccess }),
  getOrderHistoryListSuccess: (data: Page) => ({ data }),
  getExpressOrderHistoryListSuccess: (data: Page) => ({ data }),
  getRecentOrder: (params: Readonly<Record<string, unknown>>) => ({ params }),
  /** Also opens the order's screen, unless `notRedirectDetail` is set. */
  getOrderDetail: (
    orderNo: string,
    notRedirectDetail?: boolean,
    comeFrom?: string,
    onSuccess?: OnSuccess<Order>,
    onFailure?: OnFailure,
  ) => ({ orderNo, notRedirectDetail, comeFrom, onSuccess, onFailure }),
  getPhysicalOrderHistoryList: (params: Readonly<Record<string, unknown>>, onSuccess?: OnSuccess<unknown>) => ({
    params,
    onSuccess,
  }),
  getReorder: (itemCodes: string, storeCode: string) => ({ itemCodes, storeCode }),
  selectAll: () => ({}),
  selectEmpty: () => ({}),
  selectOne: (params: { itemCode: string; selected: boolean }) => ({ params }),
  getRatingLabel: () => ({}),
  addToRating: (param: Readonly<Record<string, unknown>>) => ({ param }),
  getOrderInfo: (
    payload: { orderCode: string; lang: string },
    onSuccess?: OnSuccess<Order>,
    onFailure?: OnFailure,
  ) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  /** `orderId` includes the prefix "ZUVAR". */
  postOrderReview: (
    params: { orderId: string; params: OrderReviews },
    onSuccess?: OnSuccess<unknown>,
    onFailure?: OnSuccess<string>,
  ) => ({ params, onSuccess, onFailure }),
  postDeliveryServiceReview: (params: DeliveryReview, onSuccess?: OnSuccess<unknown>) => ({ params, onSuccess }),
  getReturnInfo: (params: string, onSuccess?: OnSuccess<ReturnRequest>) => ({ params, onSuccess }),
  resetOrder: () => ({}),
  getLatestOrderEligibleForAdditionalOrder: () => ({}),
  postSubmitConsent: (params: Consent, onSuccess?: OnSuccess<unknown>, onFailure?: OnFailure) => ({
    params,
    onSuccess,
    onFailure,
  }),
});
export default creators;
export const OrderTypes = types;

/** Appends a further page to the previous ones. A first page replaces them all. */
const withPage =
  (
    list: 'orderHistoryList' | 'expressOrderHistoryList',
    info: 'orderHistoryPageInfo' | 'expressOrderHistoryPageInfo',
  ) =>
  (state: OrderState, { data }: { data: Page }): OrderState =>
    data.params?.currentPage
      ? { ...state, [list]: [...(state[list] ?? []), ...data.list], [info]: data.params }
      : { ...state, [list]: data.list, [info]: data.params, ...LOADED };

const select =
  (selected: boolean) =>
  (state: OrderState): OrderState => ({ ...state, reorder: state.reorder.map((item) => ({ ...item, selected })) });

/** Keeps the affiliate, who has referred the shopper whether they are logged in or not. */
const forgetOrders = resetExcept(INITIAL_STATE, 'ssKey');

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  MEMBER_LEFT: forgetOrders,
  RESET_ORDER: forgetOrders,
  GET_ORDER_HISTORY_LIST_SUCCESS: withPage('orderHistoryList', 'orderHistoryPageInfo'),
  GET_EXPRESS_ORDER_HISTORY_LIST_SUCCESS: withPage('expressOrderHistoryList', 'expressOrderHistoryPageInfo'),
  SELECT_ALL: select(true),
  SELECT_EMPTY: select(false),
  SELECT_ONE: (state, { params: { itemCode, selected } }) => ({
    ...state,
    reorder: state.reorder.map((item) => (item.itemCode === itemCode ? { ...item, selected } : item)),
  }),
});
