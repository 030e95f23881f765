import type { Address } from '@/services/account/records';
import type { AddedItem, linesApi, OrderEntry } from '@/services/cart/linesApi';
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

/** A product that waits for a delivery method or a login before it is added. */
export interface HeldItem {
  /** Without it nothing waits. */
  itemCode?: string;
  /** Pieces on top of those that the cart will hold. */
  quantity?: number;
  /** Adds something other than a single product, such as a set. */
  add?: () => void;
  facebookEventPrice?: number;
  donationQty?: number;
  comeFrom?: string;
  /** What else the same tap should add. */
  others?: readonly HeldItem[];
}
interface Options {
  stock?: number;
  quantity?: number;
  size?: ProductOption;
  color?: ProductOption;
  code?: string;
}

/** The fields that a change of language empties, with what they hold then and at the start. */
export const initial = {
  currentCart: {} as CartWsDTO,
  /** The guest's cart. */
  guid: '' as string | undefined,
  cartId: '',
  cartIdLoading: false,
  /** Why the cart cannot be ordered; nothing if it can. */
  validateCartResponse: undefined as readonly CartValidationError[] | undefined,

  /** Pieces in the cart by product code; a product that is not in it has none. */
  itemCodeToQuantityMap: {} as Readonly<Record<string, number | null | undefined>>,
  /** When the quantity of each product last changed, or was refused: its steppers then take it from here again. */
  addedItemTimeMap: {} as Readonly<Record<string, number>>,
  /** Pieces by product code that the shopper has chosen last, until the cart has them, with the change that they are for. */
  wantedQuantities: {} as Readonly<Record<string, { quantity: number; change: number }>>,
  cartUpdateTime: 0,
  /** The shop has changed the cart, and it could not be loaded again since: its sums are those of before. */
  isOutdated: false,
  addingToCard: false,
  /** How long the cart tab's icon shakes, in ms. */
  animTime: 800,
  /** What is chosen on a product's page. */
  currentOpts: { stock: 0 } as Options,
  itemCache: {} as HeldItem,
  /** The screen where that add began. */
  route: '' as string | { name?: string; params?: object },
  addToCartCounter: 0,
  /** Marks of what is being sent; loads and other changes wait for them. */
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

/** Fields that exist once they are written, and that a change of language leaves alone. */
export interface Later {
  /** All lines of the last answer, those included that wait to be removed and are no longer shown. */
  answeredEntries?: readonly CartEntry[];
  addedItemTime?: number;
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
  setBatchingProduct: (batchingProduct: boolean) => ({ batchingProduct }),
  setBatchingRemove: (batchingRemove: boolean) => ({ batchingRemove }),
  setCartIdLoading: (cartIdLoading: boolean) => ({ cartIdLoading }),
  setCartLoading: (loading: boolean) => ({ loading }),
  setCartLoadingApi: (loadingApi: boolean) => ({ loadingApi }),
  setCartLoadingApiFooter: (loadingFooter: boolean) => ({ loadingFooter }),
  /** The cart itself is still to come. */
  recallPlace: (currentCart: CartWsDTO) => ({ currentCart }),
  clearCurrentOpts: () => ({ currentOpts: initial.currentOpts }),
  setCurrentOpts: (currentOpts: Options) => ({ currentOpts }),
  setIsOutdated: (isOutdated: boolean) => ({ isOutdated }),
  setCurrentPage: (route: State['route']) => ({ route }),
  setUpdatingProduct: (updatingProduct: boolean) => ({ updatingProduct }),
  setValidateCartResponse: ({ errors }: { errors?: readonly CartValidationError[] } = {}) => ({
    validateCartResponse: errors,
  }),
} satisfies Record<string, (...args: never[]) => Partial<State>>;

/** Exactly one of the first two ends a request, and `onFinally` follows it. */
export interface Outcomes<Answer = void> {
  onSuccess?: (answer: Answer) => void;
  onFailure?: (errorCode: string) => void;
  onFinally?: () => void;
}
/** A guest's cart, or a member's carts of the usage that was asked for. */
export type CartAnswer = CartWsDTO & { carts?: readonly CartWsDTO[] };

export interface LoadOptions extends Outcomes<CartAnswer | undefined> {
  /** Covers the app while it loads. */
  isShow3DotLoading?: boolean;
  /** Any other than the express cart gives the standard one. */
  cartUsages?: CartUsage;
  /** The shopper enters the cart page. */
  enterCart?: boolean;
  isGetInitBuConfig?: boolean;
  isLogin?: boolean;
  /** With a `cartId`, loads a guest's new cart before the store knows it. */
  fromErrorPopup?: boolean;
  cartId?: string | null;
  comeFrom?: string;
}
export interface RefreshOptions extends Outcomes<CartAnswer | undefined> {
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

/** What came of an add: one line's modification or entry, or the answer to a whole batch. */
export interface Added {
  response?: CartModification & Pick<CartEntry, 'product'> & { data?: CartModifications };
  itemCode?: string;
  code?: string;
  stockStatus?: string | number;
}
type Failed = (error?: unknown) => void;

/** The modification of the line, or why there is none. */
export type AddAnswered = CartModification & Partial<ApiError>;

/** Actions that the reducer has its own steps for, or that only start a worker. */
export const requests = {
  addToCartSuccess: (data: Added) => ({ data, time: Date.now() }),
  addToCartFailure: (data: { itemCode: string; errorCode?: string | number }) => ({ data, time: Date.now() }),
  wantQuantities: (quantities: Readonly<Record<string, number>>, change: number) => ({
    quantities,
    change,
    time: Date.now(),
  }),
  /** These changes have finished: the cart now shows their result. */
  settleQuantities: (changes: readonly number[]) => ({ changes, time: Date.now() }),
  /** Sends what the shopper has chosen since the last time. */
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
  /** Loads the cart again as soon as the server can be reached, unless it is up to date by then. */
  catchUp: () => ({}),
  getCartMiniSuccess: (data: { data?: CartWsDTO }) => ({ data }),
  getExpressCart: (
    params?: { usage?: string },
    onSuccess?: (addresses?: readonly Address[], cartId?: string) => void,
    onFailure?: (errorCode: string) => void,
  ) => ({ params, onSuccess, onFailure }),
  getAdditionalCart: (
    params?: { orderCode?: string; isInit?: boolean },
    onSuccess?: () => void,
    onFailure?: (errorCode: string) => void,
  ) => ({ params, onSuccess, onFailure }),
  createCart: (data?: object) => ({ data }),
  mergeCart: ({ oldCartGuid, ...outcomes }: { oldCartGuid?: string } & Outcomes<CartWsDTO | undefined>) => ({
    oldCartGuid,
    ...outcomes,
  }),
  /** The server no longer knows the cart. */
  recoverCart: () => ({}),
  setCartUsageForCart: (payload: object, onSuccess?: () => void, onFailure?: Failed) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  validateCart: (params?: ValidationOptions, onSuccess?: () => void, onFailure?: Failed) => ({
    params,
    onSuccess,
    onFailure,
  }),
  enterCartSecondHalf: () => ({}),
  enterCartSecondHalfWithoutTimeslot: () => ({}),

  /** Sends one product by itself, and gives back what came of it: a failure as well. */
  addProduct: (item: AddedItem, onAnswer: (answer: AddAnswered) => void) => ({ item, onAnswer }),
  /** `isWhole`: all of them are to come, or none. */
  addBatchProduct: (payload?: { data?: readonly OrderEntry[]; isWhole?: boolean }) => ({ payload }),
  addCartForBundle: (bundleCode: string, onSuccess?: () => void, onFailure?: Failed) => ({
    bundleCode,
    onSuccess,
    onFailure,
  }),
  setQuantity: (
    payload: { alreadyInCartItem: CartEntry; params: { quantity?: number; donationQty?: number | null } },
    onSuccess?: () => void,
    onFailure?: Failed,
  ) => ({ payload, onSuccess, onFailure }),
  deleteCartEntry: (entryId: number, onSuccess?: () => void, onFailure?: Failed) => ({ entryId, onSuccess, onFailure }),
  removeInCart: (code?: string, entry?: number) => ({ code, entry }),
  batchRemove: (data: CartEditRequest, onSuccess?: () => void, onFailure?: Failed) => ({ data, onSuccess, onFailure }),
  saveCart: (data: CartEditRequest, onSuccess?: () => void, onFailure?: Failed) => ({ data, onSuccess, onFailure }),
  adjustMyCart: (onSuccess?: () => void, onFailure?: Failed) => ({ onSuccess, onFailure }),
  ccsRemovedCartEntries: (
    params: Parameters<typeof linesApi.ccsRemovedCartEntries>[2],
    onSuccess?: (answer: { removedCartEntries?: readonly CartEntry[] }) => void,
    onFailure?: (errorCode: string) => void,
  ) => ({ params, onSuccess, onFailure }),
  selectFreeGift: (data: GiftChoice, onSuccess?: () => void, onFailure?: Failed) => ({ data, onSuccess, onFailure }),
  deselectFreeGift: (data: GiftChoice, onSuccess?: () => void, onFailure?: Failed) => ({ data, onSuccess, onFailure }),
};
