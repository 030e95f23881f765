import { call, put, select } from 'typed-redux-saga';
import { InsiderService } from '@/analytics/insider/InsiderService';
import { Loading } from '@/components/loading/Loading';
import { EnvConfig } from '@/config/EnvConfig';
import { ifStillOnScreen, NavigationService } from '@/navigation/NavigationService';
import { getHybrisK7ErrorMessage } from '@/services/http/errorMessages';
import type { ApiError } from '@/services/http/options';
import { OrderApi } from '@/services/orders/OrderApi';
import type { Order } from '@/services/orders/records';
import { ignoringErrors } from '../base/ignoringErrors';
import { userId, UserType } from '../base/slice';
import CustomModuleActions from '../home/slice';
import { withBlockingLoader, ignoringErrorsWithLoader } from '../outcomes';
import type { Workers } from '../watch';
import OrderActions from './slice';

type Action<Name extends keyof typeof OrderActions> = Omit<ReturnType<(typeof OrderActions)[Name]>, 'type'>;

const loadOrders = ignoringErrorsWithLoader(function* ({
  params: { onSuccess, onFinally, ...query },
}: Action<'getOrderHistoryList'>) {
  const { data } = yield* call(OrderApi.getOrderHistoryList, query);
  if (!data?.orders) return;
  const page = {
    list: data.orders,
    params: { ...data.pagination, statuses: query.statuses, numOfPages: data.numOfPages },
  };
  yield* put(
    query.deliveryModeType === 'HOME_EXPRESS'
      ? OrderActions.getExpressOrderHistoryListSuccess(page)
      : OrderActions.getOrderHistoryListSuccess(page),
  );
  onSuccess?.(data.orders);
});
export function* getOrderHistoryList(action: Action<'getOrderHistoryList'>) {
  yield* loadOrders(action);
  action.params.onFinally?.();
}

const getLatestOrderList = ignoringErrors(function* ({ onSuccess }: Action<'getLatestOrderList'>) {
  onSuccess?.(yield* call(OrderApi.getOrderHistoryList, { currentPage: 0, pageSize: 1, fields: 'FULL' }));
});

export function* getRecentOrder({ params }: Action<'getRecentOrder'>) {
  const loadRecentOrder = function* () {
    const { data } = yield* call(OrderApi.getRecentOrder, params);
    if (data) yield* put(OrderActions.getRecentOrderSuccess(data));
  };
  try {
    yield* withBlockingLoader(loadRecentOrder());
  } catch {
    yield* put(OrderActions.getRecentOrderFailure());
  }
}

/** Reports the purchased products to the marketing service. */
function reportPurchase({ code = '', entries = [] }: Order) {
  for (const { product = {}, totalPrice, quantity } of entries) {
    const { igcBrandName = '', name = '', lmtContentSizeUnit = '', lmtCategoriesName = '', images } = product;
    const picture = images?.find(({ format }) => format === 'product')?.url;
    InsiderService.itemPurchased(
      code,
      InsiderService.createNewProduct({
        code: product.code ?? '',
        name: `${igcBrandName}${name}${lmtContentSizeUnit}`,
        taxonomy: lmtCategoriesName.split(/[、,]/),
        price: totalPrice?.value ?? '',
        url: picture ? `${EnvConfig.HYBRIS_K7_URL}${picture}` : '',
        currency: 'HKD',
        quantity,
      }),
    );
  }
}

export function* getOrderDetail({
  orderNo,
  notRedirectDetail,
  comeFrom,
  onSuccess,
  onFailure,
}: Action<'getOrderDetail'>) {
  const openOrderIfHere = ifStillOnScreen(() => NavigationService.navigate('OrderDetail', { orderNo }));
  Loading.show(true, true);
  try {
    const answer = yield* call(OrderApi.getOrderDetail, { orderNo, param: { fields: 'ASIA_DEFAULT', curr: 'HKD' } });
    // A record without a type is not an order, even if the platform calls it one.
    if (!answer.data?.type) throw answer;
    yield* put(OrderActions.getOrderDetailSuccess(answer.data));
    onSuccess?.(answer.data);
    if (!notRedirectDetail) openOrderIfHere();
    if (comeFrom === 'thankYou') reportPurchase(answer.data);
  } catch (error) {
    yield* put(OrderActions.getOrderDetailFailure());
    onFailure?.(error);
  } finally {
    Loading.hidden();
  }
}

const getPhysicalOrderHistoryList = ignoringErrorsWithLoader(function* ({
  params,
  onSuccess,
}: Action<'getPhysicalOrderHistoryList'>) {
  const answer = yield* call(OrderApi.getPhysicalOrderHistoryList, params);
  if (!answer.data?.orderHistory) return;
  yield* put(OrderActions.getPhysicalOrderHistoryListSuccess(answer.data));
  onSuccess?.(answer);
});

function* getReorder(wanted: Action<'getReorder'>) {
  const answer = yield* ignoringErrors(() => call(OrderApi.getReorder, wanted))();
  yield* put(answer ? OrderActions.getReorderSuccess(answer.data ?? []) : OrderActions.getReorderFailure());
}
const getRatingLabel = ignoringErrors(function* () {
  const { data } = yield* call(OrderApi.getRatingLabel);
  yield* put(OrderActions.getRatingLabelSuccess(data));
});
const addToRating = ignoringErrors(function* ({ param }: Action<'addToRating'>) {
  const { data } = yield* call(OrderApi.addToRating, param);
  yield* put(OrderActions.addToRatingSuccess(data));
});

function* getOrderInfo({ payload, onSuccess, onFailure }: Action<'getOrderInfo'>) {
  let order: Order;
  try {
    order = yield* call(OrderApi.getOrderInfo, payload);
  } catch (error) {
    onFailure?.(error);
    return;
  }
  yield* put(OrderActions.getOrderInfoSuccess(order));
  onSuccess?.(order);
}

function* postOrderReview({ params, onSuccess, onFailure }: Action<'postOrderReview'>) {
  let answer: unknown;
  try {
    answer = yield* call(OrderApi.postOrderReview, params.orderId, params.params);
  } catch (error) {
    onFailure?.(getHybrisK7ErrorMessage((error as ApiError).data?.errors, ''));
    return;
  }
  onSuccess?.(answer);
}

const postDeliveryServiceReview = ignoringErrors(function* ({
  params,
  onSuccess,
}: Action<'postDeliveryServiceReview'>) {
  const answer = yield* call(OrderApi.postDeliveryServiceReview, params);
  if (answer.data?.responseStatus === 'SUCCESS') yield* put(OrderActions.postDeliveryServiceReviewSuccess(params));
  onSuccess?.(answer);
});
const postSubmitConsent = ignoringErrors(function* ({ params, onSuccess }: Action<'postSubmitConsent'>) {
  onSuccess?.(yield* call(OrderApi.postSubmitConsent, params));
});

const getReturnInfo = ignoringErrors(function* ({ params, onSuccess }: Action<'getReturnInfo'>) {
  const request = yield* call(OrderApi.getReturnInfo, params);
  yield* put(OrderActions.getReturnInfoSuccess(request));
  onSuccess?.(request);
});

export function* getLatestOrderEligibleForAdditionalOrder() {
  if ((yield* select(userId)) !== UserType.current) return;
  try {
    const data = yield* call(OrderApi.getLatestOrderEligibleForAdditionalOrder);
    yield* put(CustomModuleActions.setLatestOrderEligibleForAdditionalOrder({ data }));
  } catch {
    yield* put(CustomModuleActions.setLatestOrderEligibleForAdditionalOrder({}));
  }
}

export const workers = {
  getOrderHistoryList,
  getLatestOrderList,
  getRecentOrder,
  getOrderDetail,
  getPhysicalOrderHistoryList,
  getReorder,
  getRatingLabel,
  addToRating,
  getOrderInfo,
  postOrderReview,
  postDeliveryServiceReview,
  getReturnInfo,
  getLatestOrderEligibleForAdditionalOrder,
  postSubmitConsent,
} satisfies Workers<typeof OrderActions>;
