/*
 * Maps order operations to requests on the commerce platform and the item service. Calls made with
 * `newApi: true` are typed as an `ApiResult` whose data may be missing, while others resolve to
 * the record itself or to an `Answer`, so a caller must know which form it gets. `getOrderInfo`
 * and `getPlacedOrder` pass their answer through `requireOrder` and reject if it has neither a
 * code nor a payment URL. Nothing is kept between calls.
 */
import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import { MemberClient, PublicClient } from '@/services/http/clients';
import type { ApiResult } from '@/services/http/options';
import { buildPath } from '@/services/http/paths';
import { requireOrder } from './placed';
import type {
  Consent,
  DeliveryReview,
  Order,
  OrderListQuery,
  OrderPage,
  OrderReviews,
  PhysicalOrderPage,
  PlacedOrder,
  ReorderItem,
  ReturnRequest,
} from './records';

type Fields = Readonly<Record<string, unknown>>;
/**
 * The item service's envelope. Both fields are optional, so check `data` even when `success` is
 * true.
 */
interface Answer<T> {
  success?: boolean;
  data?: T;
}

/**
 * Addresses the member as `current`, so callers pass no user ID. Each further argument is a path
 * part of its own: `memberUrl('orders', '42')` asks for order 42 of that member.
 */
const memberUrl = (...parts: readonly string[]) => buildPath(EnvConfig.HybrisK7Schema, 'users', 'current', ...parts);
const requestList = <T>(path: string, params: object, action: string) =>
  MemberClient.get<ApiResult<T | undefined>>(path, { params: { ...params, $config: { newApi: true, action } } });
/**
 * The body goes into `$config.data` and not beside `$config`, which keeps the fields of a review
 * or consent apart from the call options.
 */
const post = <T>(path: string, data: object) =>
  MemberClient.json<ApiResult<T | undefined>>(path, { params: { $config: { newApi: true, data } } });

/** Placed orders. */
export const OrderApi = {
  getOrderHistoryList: (query: OrderListQuery) =>
    requestList<OrderPage>(memberUrl('orders'), query, '获取历史订单列表'),
  getPhysicalOrderHistoryList: (query: Fields) =>
    requestList<PhysicalOrderPage>(memberUrl('storeOrders'), query, '获取门市历史订单列表'),
  getRecentOrder: (query: Fields) => requestList<Order>(memberUrl('recentOrder'), query, '获取历史订单首筆訂單詳情'),
  // Does not use `requireOrder`: a result without an order still resolves, with `data` undefined,
  // and the caller has to handle that.
  getOrderDetail: ({ orderNo, param }: { orderNo: string; param: Readonly<Record<string, string>> }) =>
    MemberClient.get<ApiResult<Order | undefined>>(memberUrl('orders', orderNo), {
      params: { ...param, $config: { newApi: true, action: '获取订单详情' } },
    }),
  /** For the thank-you page. */
  getOrderInfo: async ({ orderCode, lang }: { orderCode: string; lang: string }): Promise<Order> =>
    requireOrder(
      await MemberClient.get<Order>(
        `${memberUrl('orders', orderCode)}?fields=ASIA_DEFAULT&curr=HKD&lang=${encodeURIComponent(lang)}`,
        {
          params: {
            $config: { action: 'get order info' },
            headerConfig: { headers: { 'queue-target': '/orderConfirmation' } },
          },
        },
      ),
    ),
  /**
   * Returns the order in the same form as when it was placed, with the result of its payment. By default, the timeout is
   * short because the shopper is waiting.
   */
  getPlacedOrder: async (orderCode: string, timeout = 10_000) =>
    requireOrder(
      await MemberClient.get<PlacedOrder>(memberUrl('orders', orderCode), {
        params: {
          fields: 'CHECKOUT_PAYMENTGATEWAY',
          curr: 'HKD',
          $config: { action: 'get placed order', timeout, mayBeGone: true },
        },
      }),
    ),
  // The answer is passed on unchecked, and every field of a `ReturnRequest` is optional.
  getReturnInfo: async (code: string) =>
    MemberClient.get<ReturnRequest>(memberUrl('return', 'reviewReturnRequest', code), { params: {} }),
  /** The member's latest order to which products can still be added, if any. */
  getLatestOrderEligibleForAdditionalOrder: async () =>
    MemberClient.get<Order | undefined>(
      FeatureFlags.enableAdditionalOrderAPIFieldsValue()
        ? `${memberUrl('eligibleOrderBasic')}?fields=DEFAULT`
        : `${memberUrl('eligibleOrder')}?fields=ASIA_DEFAULT`,
      { params: {} },
    ),
  // The order is named in the path and the products by the `productCode` of each review. The two
  // requests below carry the order code in their body instead.
  postOrderReview: (orderId: string, reviews: OrderReviews) =>
    post<unknown>(buildPath(EnvConfig.HybrisK7Schema, 'reviews', 'order', orderId), reviews),
  postDeliveryServiceReview: (review: DeliveryReview) =>
    post<{ responseStatus?: string }>(`${EnvConfig.HybrisK7Schema}/order/deliveryServiceReview`, review),
  postSubmitConsent: (consent: Consent) =>
    post<{ responseStatus?: string }>(`${EnvConfig.HybrisK7Schema}/order/submitConsent`, consent),

  // `itemCodes` holds all codes in a single string, which is passed on as it is. Products that are
  // sold out can be in the answer, so look at `stockStatus` before offering one.
  getReorder: ({ itemCodes, storeCode }: { itemCodes: string; storeCode: string }) =>
    MemberClient.get<Answer<readonly ReorderItem[]>>('/item/v1.0.0/app/items/reorder', {
      params: { itemCodes, storeCode, $config: { action: '获取订单reorder详情' } },
    }),
  // Uses `PublicClient`, unlike the other calls here, as it sends nothing about a member or an
  // order.
  getRatingLabel: () =>
    PublicClient.get<Answer<readonly string[]>>('/item/v1.0.0/app/comment/labels', {
      params: { $config: { action: '获取评论标签' } },
    }),
  addToRating: (param: Fields) =>
    MemberClient.json<Answer<unknown>>('/item/v1.0.0/app/comment', {
      params: { ...param, $config: { action: '添加评论' } },
    }),
};
