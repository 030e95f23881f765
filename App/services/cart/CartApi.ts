/*
 * Builds and sends the requests for carts, delivery, discounts and payment, mostly through the
 * shared commerce helpers; two calls to an older platform use the member client directly. The
 * methods of `linesApi` are spread in, so adds, quantity changes and merges are called on the same
 * object. Carts loaded by ID are rejected if the answer holds no cart, and whole carts get back
 * the fields that the platform left out. The groups wrapped in `counted` raise `cartChanges.ended`
 * when a call settles, so that code which loads the cart can tell when its answer may predate a
 * change.
 */
import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient } from '@/services/http/clients';
import { cartPath, get, getResult, remove, send, sendForResult, userPath } from '@/services/http/commerce';
import type { ApiError, ApiResult, CallOptions } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import { userId as currentUserId } from '@/store/base/slice';
import { addRequests, counted, linesApi } from './linesApi';
import type {
  AppliedVoucher,
  BankOffers,
  CartAddress,
  CartProduct,
  CartWsDTO,
  CheckoutPageInfo,
  DateSlot,
  DeliveryModes,
  OrderSuggestions,
  PaymentModeRecord,
  PickupStore,
  SharedList,
  StockFulfillment,
} from './records';

type Fields = Readonly<Record<string, unknown>>;

interface Query {
  fields: string;
  curr?: string;
  cartUsages?: string;
  pageSize?: number;
  $config?: CallOptions;
}
export interface CartValidationQuery {
  validation?: string;
  paymentMode?: string;
  paymentDetailsId?: string;
  useEnrolledCard?: boolean;
  deliverySlotId?: string;
  $config?: CallOptions;
}

/** An answer without a cart must not be taken for an empty cart. */
function requireCart(cart: CartWsDTO) {
  // Either identifier is enough. The error carries an empty message, so whoever shows it has to
  // supply the text.
  if (!cart.code && !cart.guid) throw { message: '' } satisfies ApiError;
  return cart;
}

/** The platform omits empty fields, so a whole cart has lost what its answer does not mention. */
const ABSENT: CartWsDTO = {
  appliedBankDayPromotions: [],
  appliedPromotions: [],
  appliedVoucherDetails: [],
  appliedVouchers: [],
  cashDiscount: undefined,
  deliveryRemark: undefined,
  earnedEStamps: undefined,
  extraLoyaltyPointEarned: undefined,
  giftCardPaidAmount: [],
  outOfStockProducts: undefined,
  payWithPoints: undefined,
  payWithPointsMoneyValue: undefined,
  pickupStore: undefined,
  plasticBagCharge: undefined,
  pointPromotions: [],
  receivedPromotions: [],
  redeemLoyaltyMoney: undefined,
  redeemLoyaltyPoints: undefined,
  removedEntries: [],
  rounding: undefined,
  zuduVoucherAmount: undefined,
};
/**
 * Fields of the answer win, even if they are null; only missing ones are filled in. An answer with
 * just `code` and `payWithPoints` keeps both and gains, for example, `appliedVouchers: []`. The
 * keys set to undefined matter too: when the result is spread over an earlier cart, they overwrite
 * its old values, which a missing key would leave in place.
 */
const withMissingFields = (cart: CartWsDTO): CartWsDTO => ({ ...ABSENT, ...cart });

/** All cart requests. `userId` is "current" or "anonymous"; `cartId` is a member's cart code or a guest's GUID. */
export const CartApi = {
  /** The number of adds that are pending or have just finished. Loading the cart waits for them. */
  get cache_addToCart_count() {
    // A getter, so that each read sees the current count. A plain property would keep the number
    // from the moment this object was built, and so would a copy made by spreading `CartApi`.
    return addRequests.pending;
  },
  ...linesApi,

  // Whole carts
  getLatestCart: async (userId: string, query: Query) => {
    type Answer = ApiResult<{ carts?: readonly CartWsDTO[] } | ''>;
    // The next cart is found by this same request, so loading it after a refusal would be an endless loop.
    const $config = { newApi: true, mayBeGone: true };
    // `$config` comes after the query, so options that a caller passes in `query.$config` are
    // replaced here, not merged.
    const { data } = await get<Answer>(userPath(userId, 'carts'), { ...query, $config });
    // Without a body, it is unknown which carts the member has. Without the list, there are none.
    if (!data) throw { message: '' } satisfies ApiError;
    // A member without carts gets an empty array, not an error. These carts do not pass through
    // `requireCart`.
    return { carts: data.carts?.map(withMissingFields) ?? [] };
  },
  getAnonymousCart: async (userId: string, guid: string, query: Query) =>
    withMissingFields(requireCart(await get<CartWsDTO>(cartPath(userId, guid), query))),
  getCart: async (userId: string, cartId: string, query: Query) =>
    withMissingFields(requireCart(await get<CartWsDTO>(cartPath(userId, cartId), query))),
  // Keeps the whole result around the cart, not just its data. Missing fields are not filled in,
  // unlike in `getCart`, so a field that is absent here must not be read as cleared.
  getCartMini: async (userId: string, cartId: string, options?: CallOptions) => {
    const answer = await getResult<CartWsDTO>(cartPath(userId, cartId, 'mini'), options);
    return { ...answer, data: requireCart(answer.data) };
  },
  // Nothing checks that the answer has a GUID, so callers have to allow for its absence before
  // they use it as a cart ID.
  getAnonymousGUID: (userId: string, lang: string) => send<CartWsDTO>('post', userPath(userId, 'carts'), { lang }),
  createCart: (userId: string) => send<CartWsDTO>('post', userPath(userId, 'carts')),
  createExpressCart: (userId: string, cartUsage: string) =>
    send<CartWsDTO>('post', userPath(userId, 'carts'), { cartUsage }),
  createAdditionalCart: (userId: string, cartUsage: string, orderCode: string) =>
    sendForResult<CartWsDTO>('post', userPath(userId, 'carts'), { cartUsage, orderCode }),
  // The cart in the answer to the move is passed on as it came, while one loaded through `getCart`
  // has its missing fields filled in. If that second request fails, the method rejects although
  // the move itself has succeeded, so a rejection does not prove that nothing changed.
  additionalOrderReplace: async (userId: string, cartId: string, orderCode: string): Promise<CartWsDTO> => {
    const cart = await send<CartWsDTO>('put', cartPath(userId, cartId, 'order', orderCode));
    // An empty answer may confirm the move, but the shopper continues with the cart.
    return cart.code ? cart : CartApi.getCart(userId, cartId, { fields: 'FULL' });
  },
  // The user is read from the store at the time of the call, since callers pass only the cart.
  // `cartId` goes into the path and the other fields form the body.
  setCartUsage: ({ cartId, ...fields }: { cartId: string } & Fields) =>
    send('put', cartPath(currentUserId(AppStore.getState()), cartId, 'usage'), fields),
  /** Resolves to an empty record if the cart is valid, otherwise rejects with the reasons. */
  validateCart: (userId: string, cartId: string, { $config, ...query }: CartValidationQuery) =>
    get(cartPath(userId, cartId, 'validate'), { ...query, $config: { ...$config, isUrgent: true } }),

  // Delivery
  getDeliveryMode: () => get<DeliveryModes>(['deliverymodes']),
  ...counted({
    setDeliveryMode: (userId: string, cartId: string, mode: { deliveryModeId?: string; storeId?: string }) =>
      send('put', cartPath(userId, cartId, 'deliverymode'), mode),
    setDeliveryAddress: (userId: string, cartId: string, addressId: string) =>
      send('put', cartPath(userId, cartId, 'addresses', 'delivery'), { addressId }),
    // What remains after the four named fields, by its type only `timeout`, goes to the client as
    // call options and not into the body.
    setBillingAddress: ({
      userId,
      cart_id,
      address_id,
      addressForm,
      ...options
    }: {
      userId: string;
      cart_id: string;
      address_id?: string;
      addressForm?: object;
      timeout?: number;
    }) =>
      send('put', cartPath(userId, cart_id, 'addresses', 'billing'), { addressId: address_id, addressForm }, options),
    setUserSelectedDistrict: (userId: string, cartId: string, district: string) =>
      send('put', cartPath(userId, cartId, 'district'), { district }),
    /**
     * Makes the platform remove products that are unavailable with this delivery method, and restore those that are
     * available again.
     */
    getDeliverymodeWithRestoreFulfillment: (userId: string, cartId: string, params?: object) =>
      send<StockFulfillment>('put', cartPath(userId, cartId, 'stockFulfillment'), params),
  }),
  getPreferenceAddress: (query: { type: 'PICKUP_IN_STORE' | 'HOME' }) =>
    get<PickupStore & { storeNumber?: string; posId?: string; address?: CartAddress }>(
      userPath('current', 'preferredDelivery'),
      query,
    ),
  sendDeliveryRemark: (userId: string, cartId: string, deliveryRemark: string) =>
    send('put', cartPath(userId, cartId, 'deliveryRemark'), { deliveryRemark }),
  getTimeslotList: (userId: string, cartId: string) =>
    get<{
      /**
       * An element can be a slot, a gap or a list of both, so readers have to flatten one level
       * and allow for undefined.
       */
      dateSlots?: readonly (DateSlot | undefined | readonly (DateSlot | undefined)[])[];
      isHomeDeliveryTimeslotsAvailable?: boolean;
    }>(cartPath(userId, cartId, 'timeslots'), { $config: { keepsPlaces: true } }),
  // Reads the path to which `getDeliverymodeWithRestoreFulfillment` sends its change. Use this one
  // to look at the stock without having products removed or restored.
  getStockFulfillment: (userId: string, cartId: string, params?: object) =>
    get<StockFulfillment>(cartPath(userId, cartId, 'stockFulfillment'), params),

  /** Changes that affect the price but not the cart lines. */
  ...counted({
    addPromotionCode: (userId: string, cartId: string, code: string) =>
      send<{ status?: string; data?: readonly AppliedVoucher[] }>('post', cartPath(userId, cartId, 'promotioncodes'), {
        code,
      }),
    removeCouponCode: (userId: string, cartId: string, code: string) =>
      remove(cartPath(userId, cartId, 'promotioncodes', code)),
    addVoucherCode: (userId: string, cartId: string, code: string, voucherSourceType?: string) =>
      send<{ status?: string }>('post', cartPath(userId, cartId, 'vouchers'), { code, voucherSourceType }),
    // The code is a path segment here, whereas `addVoucherCode` sends it in the body. An empty
    // code, `.` or `..` rejects with code 404 before anything is sent, so it cannot turn into a
    // removal at a shorter path.
    removeVoucherCode: (userId: string, cartId: string, code: string, voucherSourceType?: string) =>
      remove(cartPath(userId, cartId, 'vouchers', code), { voucherSourceType }),
    autoApplyCoupon: (userId: string, cartId: string, payload?: object) =>
      send<Fields>('post', cartPath(userId, cartId, 'autocoupons'), payload),
    setBankOffer: (userId: string, cartId: string, bankDayUid: string) =>
      send<BankOffers>('post', cartPath(userId, cartId, 'bankoffers', bankDayUid)),
    // Without `uid`, the path ends at `bankoffers`. The segment is left out and not passed as an
    // empty text, because an empty segment would make the call reject.
    deleteBankOffer: (userId: string, cartId: string, uid?: string) =>
      remove(cartPath(userId, cartId, 'bankoffers', ...(uid ? [uid] : []))),
    /** Pays this amount, in whole dollars, with points. */
    setRedeemCfPoint: (userId: string, cartId: string, amount: string) =>
      send('put', cartPath(userId, cartId, 'points'), { amount }),
    removeRedeemCfPoint: (userId: string, cartId: string) => remove(cartPath(userId, cartId, 'points')),
    // `enroll` is part of the body even if the caller omits it; it is then false.
    setPaymentMode: (userId: string, cartId: string, payMode: string, enroll = false) =>
      send('put', cartPath(userId, cartId, 'paymentmodes'), { payMode, enroll }),
  }),

  // Coupons, vouchers and promotion codes
  validateCoupon: (userId: string, cartId: string, code?: string) =>
    send<{ code?: string }>('post', cartPath(userId, cartId, 'validatedcoupons'), { code }),
  // Undoes `validateCoupon`. Codes added with `addPromotionCode` are kept under another path and
  // are removed with `removeCouponCode`.
  deleteValidatedCoupon: (userId: string, cartId: string, code: string) =>
    remove(cartPath(userId, cartId, 'validatedcoupons', code)),
  // Reads the path to which `autoApplyCoupon` posts, and does not count as a cart change.
  getAutoApplyCouponsWithRewardAmount: (userId: string, cartId: string) =>
    get<Fields>(cartPath(userId, cartId, 'autocoupons')),

  // Payment
  getPaymentModes: (userId: string, cartId: string) =>
    get<{ paymentModes?: readonly PaymentModeRecord[] }>(cartPath(userId, cartId, 'paymentmodes')),
  // Sends to the same path as `setPaymentMode`, but takes the user from the store, sends no
  // `enroll` and does not raise `cartChanges.ended`.
  setPaymentModes: ({ payMode, cartid }: { payMode: string; cartid: string }) =>
    send('put', cartPath(currentUserId(AppStore.getState()), cartid, 'paymentmodes'), { payMode }),
  setCreditCard: (userId: string, cartId: string, creditCardId: string) =>
    send('put', cartPath(userId, cartId, 'creditcard'), { creditCardId }),
  removeCreditCard: (userId: string, cartId: string) => remove(cartPath(userId, cartId, 'creditcard')),

  getBankOffer: (userId: string, cartId: string, params?: object) =>
    get<BankOffers>(cartPath(userId, cartId, 'bankoffers'), params),

  // Shared lists, additional orders and offers
  createShareList: (userId: string, cartId: string) =>
    send<{ shareId?: string }>('post', cartPath(userId, cartId, 'sharelist')),
  // The ID is encoded as one segment, so an ID such as `a/b?c=d#e` cannot change the path or add a
  // query.
  getShareList: (shareId: string) => get<SharedList>(['sharelist', shareId]),
  addSharingListToWishlist: (
    userId: string,
    cartId: string,
    { data: { shareId, wishlistCode } }: { data: { shareId: string; wishlistCode: string } },
  ) => send('post', cartPath(userId, cartId, 'sharelist', shareId, 'wishlist', wishlistCode)),
  getAdditionalOrderSuggestions: (userId: string, orderCode: string) =>
    get<OrderSuggestions>(userPath(userId, 'orders', orderCode, 'suggestions')),
  // `orderCode` is taken out of the payload because it belongs in the path; the remaining fields
  // are the body.
  validateAdditionalOrder: (userId: string, { orderCode, ...payload }: { orderCode: string } & Fields) =>
    send<Fields>('post', userPath(userId, 'orders', orderCode, 'additional'), payload),
  getRedemptionList: (userId: string, cartId: string, query: Query) =>
    get<{ products?: readonly CartProduct[] }>(cartPath(userId, cartId, 'redemptionproducts'), query),
  getCheckoutTnc: () => getResult<{ checkout2?: string; checkout3?: string }>(['checkouttnc']),

  // Older platform
  /** `change` is the name of the field that the shopper has just changed, if any. */
  getCheckoutPageInfo(change?: string | { params?: unknown }) {
    // Accepts the name itself or an object that carries it in `params`: both 'voucher' and `{
    // params: 'voucher' }` give `changeField=voucher`. With `{}` or no argument the value is
    // undefined, and the query has no `changeField`.
    const field = typeof change === 'object' ? change.params : change;
    return MemberClient.get<CheckoutPageInfo>(`${EnvConfig.HybrisSchema}/cart`, {
      params: {
        changeField: typeof field === 'string' ? field : undefined,
        headerConfig: { headers: { version: 2 } },
        $config: { action: '计算促销' },
      },
    });
  },
  setOrRemoveCreditCardPromotion({ payMode, bankCode }: { payMode: string; bankCode?: string }) {
    // The query is put together by hand, so each value has to be encoded here. A `payMode` of 'A
    // B' without a bank gives `paymentMethodCode=A%20B`, with no empty `promotionSegmentCode`
    // after it.
    const query = `paymentMethodCode=${encodeURIComponent(payMode)}`;
    const bank = bankCode ? `&promotionSegmentCode=${encodeURIComponent(bankCode)}` : '';
    return MemberClient.post(`${EnvConfig.HybrisSchema}/cart/setOrRemoveCreditCardPromotion?${query}${bank}`, {
      params: { $config: { errorAction: 'alert', action: '获取银行优惠' } },
    });
  },
};
