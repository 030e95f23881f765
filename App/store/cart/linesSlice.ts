import type { Address } from '@/services/account/records';
import type { ItemToAdd, linesApi, OrderEntry } from '@/services/cart/linesApi';
import type {
  CartEntry,
  CartModification,
  CartModifications,
  CartUsage,
  CartValidationError,
  CartWsDTO,
  GiftChoice,
  ReceivedOffers,
} from '@/services/cart/records';
import type { ApiError } from '@/services/http/options';
import type { ProductOption } from '@/services/product/records';
import type { CartEditRequest } from '@/utils/cart/removals';
import type { AddToCartParams } from './adding/addRequest';
import type { PendingChange, QueuedChange } from './quantitiesSlice';

/** A product that is added once the shopper has chosen a delivery place. */
export interface HeldItem extends Pick<AddToCartParams, 'data' | 'nexoReferrerData' | 'reportAdded'> {
  /** Absent if no product is waiting. */
  itemCode?: string;
  /** Quantity to add to the cart. */
  quantity?: number;
  /** Adds something other than a single product, such as a set. */
  add?: () => void;
  facebookEventPrice?: number;
  /** Quantity to add to the donation. */
  donationQty?: number;
  comeFrom?: string;
  /** Other products that the same tap adds. */
  others?: readonly HeldItem[];
}
interface Options {
  stock?: number;
  quantity?: number;
  size?: ProductOption;
  color?: ProductOption;
  code?: string;
}

/** A language change resets these fields, except for those that `resetAllState` keeps. */
export const initial = {
  currentCart: {} as CartWsDTO,
  /** The guest's cart. */
  guid: '' as string | undefined,
  cartId: '',
  cartIdLoading: false,
  /** Validation errors that prevent an order; undefined if there are none. */
  validateCartResponse: undefined as readonly CartValidationError[] | undefined,

  /** Quantities in the cart, by product code. Products that are not in it have none. */
  itemCodeToQuantityMap: {} as Readonly<Record<string, number | null | undefined>>,
  /** When each product's quantity last changed or was refused. A newer time makes its steppers read the store again. */
  addedItemTimeMap: {} as Readonly<Record<string, number>>,
  /** The shopper's changes that the cart does not include yet, in their order. */
  pendingChanges: [] as readonly (PendingChange | QueuedChange)[],
  /** Products whose last add got no answer. The server may still carry it out. */
  unansweredAdds: [] as readonly string[],
  cartUpdateTime: 0,
  /** The cart has changed on the server and could not be reloaded since, so its totals are outdated. */
  isOutdated: false,
  addingToCard: false,
  /** Duration (ms) of the animation in which a product flies to the cart. */
  animTime: 800,
  /** Options chosen on a product page. */
  currentOpts: { stock: 0 } as Options,
  itemCache: {} as HeldItem,
  /** The screen where adding `itemCache` began. */
  route: '' as string | { name?: string; params?: object },
  addToCartCounter: 0,
  /** Flags for requests in flight. The cart page is blocked while a line changes; loads wait for `batchingProduct`. */
  batchingProduct: false,
  batchingRemove: false,
  updatingProduct: false,
  fetching: null as boolean | null,
  error: null as boolean | null,

  loading: false,
  loadingFooter: false,
  updaingSelectionFreeGiftProductIds: [] as readonly string[],
  missedOffer: {} as Readonly<Record<string, unknown>>,
  multiCart: { deliveries: [], editingQuantity: {} } as ReceivedOffers & {
    deliveries: readonly { entries?: readonly CartEntry[] }[];
    editingQuantity: Readonly<Record<string, { qty: number }>>;
  },
};

/** Fields without an initial value. A language change keeps them, except for `answeredEntries`. */
export interface Later {
  /** All lines of the last answer, including those with a pending removal, which are no longer shown. */
  answeredEntries?: readonly CartEntry[];
  /** After a login, while the guest's products are being merged into the member's cart, or could not be merged yet. */
  guestItems?: 'loading' | 'failed';
  addedItemTime?: number;
  /** The options when the shopper last added a product. */
  addedOpts?: Options;
  errorCode?: string | number;
  stockStatus?: string | number;
  loadingApi?: boolean;
}
type State = typeof initial & Later;

export const setters = {
  addToCartLoading: () => ({ addingToCard: true }),
  changeAnimTime: (animTime: number) => ({ animTime }),
  setAddItemCache: (itemCache: HeldItem) => ({ itemCache }),
  setAnsweredEntries: (answeredEntries?: readonly CartEntry[]) => ({ answeredEntries }),
  setAnonymousGUID: (guid?: string) => ({ guid }),
  setGuestItems: (guestItems?: State['guestItems']) => ({ guestItems }),
  setBatchingProduct: (batchingProduct: boolean) => ({ batchingProduct }),
  setBatchingRemove: (batchingRemove: boolean) => ({ batchingRemove }),
  setCartIdLoading: (cartIdLoading: boolean) => ({ cartIdLoading }),
  setCartLoading: (loading: boolean) => ({ loading }),
  setCartLoadingApi: (loadingApi: boolean) => ({ loadingApi }),
  setCartLoadingApiFooter: (loadingFooter: boolean) => ({ loadingFooter }),
  /** Sets only the delivery place of the last visit; the cart itself has not loaded yet. */
  restoreDeliveryPlace: (currentCart: CartWsDTO) => ({ currentCart }),
  clearCurrentOpts: () => ({ currentOpts: initial.currentOpts }),
  setCurrentOpts: (currentOpts: Options) => ({ currentOpts }),
  setIsOutdated: (isOutdated: boolean) => ({ isOutdated }),
  setCurrentPage: (route: State['route']) => ({ route }),
  setUnansweredAdds: (unansweredAdds: readonly string[]) => ({ unansweredAdds }),
  setUpdatingProduct: (updatingProduct: boolean) => ({ updatingProduct }),
  setValidateCartResponse: ({ errors }: { errors?: readonly CartValidationError[] } = {}) => ({
    validateCartResponse: errors,
  }),
} satisfies Record<string, (...args: never[]) => Partial<State>>;

/** Exactly one of the first two is called, followed by `onFinally`. */
export interface OutcomeCallbacks<Answer = void> {
  onSuccess?: (answer: Answer) => void;
  onFailure?: (errorCode: string) => void;
  onFinally?: () => void;
}
/** A guest's cart, or a member's carts of the requested usage. */
export type CartAnswer = CartWsDTO & { carts?: readonly CartWsDTO[] };

export interface LoadOptions extends OutcomeCallbacks<CartAnswer | undefined> {
  /** Shows the loading overlay. */
  isShow3DotLoading?: boolean;
  /** Any usage other than `EXPRESS` loads the standard cart. Defaults to `initialCartUsage()`. */
  cartUsages?: CartUsage;
  /** The shopper enters the cart page. */
  enterCart?: boolean;
  isGetInitBuConfig?: boolean;
  isLogin?: boolean;
  /** With a `cartId`, loads that guest cart instead of the current one. */
  fromErrorPopup?: boolean;
  cartId?: string | null;
  comeFrom?: string;
}
export interface RefreshOptions extends OutcomeCallbacks<CartAnswer | undefined> {
  isShow3DotLoading?: boolean;
  comeFrom?: string;
  skipValidate?: boolean;
  validationUsage?: string;
  updateQuantity?: boolean;
  goBack?: boolean;
}
export interface ValidationOptions {
  validation?: string;
  paymentMode?: string;
  paymentDetailsId?: string;
  useEnrolledCard?: boolean;
  deliverySlotId?: string;
}

/** The result of an add: one line's modification or entry, or the answer to a whole batch. */
export interface Added {
  response?: CartModification & Pick<CartEntry, 'product'> & { data?: CartModifications };
  itemCode?: string;
  code?: string;
  stockStatus?: string | number;
}
type OnFailure = (error?: unknown) => void;

/** The line's modification, or the error. */
export type AddResult = CartModification & Partial<ApiError>;

/** Actions that have their own reducer, or only start a worker. */
export const requests = {
  addToCartSuccess: (data: Added) => ({ data, time: Date.now() }),
  addToCartFailure: (data: { itemCode: string; errorCode?: string | number }) => ({ data, time: Date.now() }),
  /** Shows new quantities on the steppers. Changes that are already pending are replaced. */
  changeQuantities: (changes: readonly (PendingChange | QueuedChange)[]) => ({ changes, time: Date.now() }),
  /** These changes have finished: the cart now shows their result. */
  settleQuantities: (ids: readonly number[]) => ({ ids, time: Date.now() }),
  /** Sends all queued changes. */
  batchAddProductRequest: () => ({}),
  setAddToCartCounter: (bool: boolean) => ({ bool }),
  setCurrentCart: (data: CartWsDTO, isInit?: boolean) => ({ data, isInit, time: Date.now() }),
  setCurrentCartTotalUnitCount: (count: number) => ({ count }),
  updateCurrentCartWithBatchRemove: (data?: CartEditRequest) => ({ data }),
  addUpdatingFreeGiftSelectionProductId: (id: string) => ({ id }),
  removeUpdatingFreeGiftSelectionProductId: (id: string) => ({ id }),
  resetCartInfo: () => ({ time: Date.now() }),
  resetCart: () => ({}),
  resetAllState: () => ({}),

  getLatestCart: ({ onSuccess, onFailure, onFinally, ...params }: LoadOptions = {}) => ({
    params,
    onSuccess,
    onFailure,
    onFinally,
  }),
  getCurrentCart: (
    { onSuccess, onFailure, onFinally, ...params }: RefreshOptions = {},
    onAnswer = onSuccess,
    onRefusal = onFailure,
  ) => ({ params, onSuccess: onAnswer, onFailure: onRefusal, onFinally }),
  getCart: (params?: object) => ({ params }),
  getCartMini: (data?: { comeFrom?: string }, onFinally?: () => void) => ({ data, onFinally }),
  /** Like `getCartMini`, but doesn't close the loading overlay, which may belong to an order that is being placed. */
  refreshLines: (onFinally?: () => void) => ({ onFinally }),
  /** Loads the cart again as soon as the server can be reached, unless it is up to date by then. */
  catchUp: () => ({}),
  getCartMiniSuccess: (data: { data?: CartWsDTO }) => ({ data }),
  getExpressCart: (
    /** `TO_EXPRESS` loads the addresses first. The cart is requested only if `isWanted` still returns true then. */
    params?: { usage?: string; isWanted?: () => boolean },
    onSuccess?: (addresses?: readonly Address[], cartId?: string) => void,
    onFailure?: (errorCode: string) => void,
  ) => ({ params, onSuccess, onFailure }),
  getAdditionalCart: (
    params?: { orderCode?: string; isInit?: boolean },
    onSuccess?: () => void,
    onFailure?: (errorCode: string) => void,
  ) => ({ params, onSuccess, onFailure }),
  createCart: (data?: object) => ({ data }),
  mergeCart: ({ oldCartGuid, ...outcomes }: { oldCartGuid?: string } & OutcomeCallbacks<CartWsDTO | undefined>) => ({
    oldCartGuid,
    ...outcomes,
  }),
  /** Replaces a cart that the server no longer knows. */
  recoverCart: () => ({}),
  setCartUsageForCart: (payload: object, onSuccess?: () => void, onFailure?: OnFailure) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  /** `parentOrder`: the order that this cart adds to. */
  validateCart: (params?: ValidationOptions, onSuccess?: () => void, onFailure?: OnFailure, parentOrder?: string) => ({
    params,
    onSuccess,
    onFailure,
    parentOrder,
  }),
  enterCartSecondHalf: () => ({}),
  enterCartSecondHalfWithoutTimeslot: () => ({}),

  /** Sends one product separately, and passes on the answer, even if it is an error. */
  addProduct: (item: ItemToAdd, onAnswer: (answer: AddResult) => void) => ({ item, onAnswer }),
  /** `isWhole`: adds all of them or none. */
  addBatchProduct: (payload?: { data?: readonly OrderEntry[]; isWhole?: boolean }) => ({ payload }),
  addCartForBundle: (bundleCode: string, onSuccess?: () => void, onFailure?: OnFailure) => ({
    bundleCode,
    onSuccess,
    onFailure,
  }),
  setQuantity: (
    payload: { alreadyInCartItem: CartEntry; params: { quantity?: number; donationQty?: number | null } },
    onSuccess?: () => void,
    onFailure?: OnFailure,
  ) => ({ payload, onSuccess, onFailure }),
  deleteCartEntry: (entryId: number, onSuccess?: () => void, onFailure?: OnFailure) => ({
    entryId,
    onSuccess,
    onFailure,
  }),
  removeInCart: (code?: string, entry?: number) => ({ code, entry }),
  batchRemove: (data: CartEditRequest, onSuccess?: () => void, onFailure?: OnFailure) => ({
    data,
    onSuccess,
    onFailure,
  }),
  saveCart: (data: CartEditRequest, onSuccess?: () => void, onFailure?: OnFailure) => ({ data, onSuccess, onFailure }),
  adjustMyCart: (onSuccess?: () => void, onFailure?: OnFailure) => ({ onSuccess, onFailure }),
  ccsRemovedCartEntries: (
    params: Parameters<typeof linesApi.ccsRemovedCartEntries>[2],
    onSuccess?: (answer: { removedCartEntries?: readonly CartEntry[] }) => void,
    onFailure?: (errorCode: string) => void,
  ) => ({ params, onSuccess, onFailure }),
  selectFreeGift: (data: GiftChoice, onSuccess?: () => void, onFailure?: OnFailure) => ({ data, onSuccess, onFailure }),
  deselectFreeGift: (data: GiftChoice, onSuccess?: () => void, onFailure?: OnFailure) => ({
    data,
    onSuccess,
    onFailure,
  }),
};
