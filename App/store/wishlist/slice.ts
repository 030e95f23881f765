import type { ApiError, ApiResult } from '@/services/http/options';
import type { Product, ProductSearchResult } from '@/services/product/records';
import type { ListingRequest } from '@/services/product/requests';
import type {
  BuyItAgainQuery,
  NotifyMePage,
  NotifyMePageInfo,
  NotifyMeQuery,
  ProductInterest,
  ProductsForWishlist,
  SharedWishlist,
  WishlistEntry,
  WishlistSearchResult,
  WishlistInfo,
  WishlistPage,
  WishlistPagination,
  WishlistSearch,
} from '@/services/wishlist/records';
import { stripBpPrefix } from '@/utils/cart/ids';
import type { OutcomeCallbacks } from '../cart/linesSlice';
import { defineActions, mergeHandlers, unchanged } from '../defineActions';

export interface SelectableInterest extends ProductInterest {
  selected?: boolean;
}

export interface WishListState {
  /** The member's lists, the oldest first. */
  wishList: readonly WishlistInfo[];
  /** The default list has been requested. One request is enough for all screens. */
  isDefaultListAsked: boolean;
  /** The default list could not be created, so there may be no list at all. */
  isDefaultListMissing: boolean;
  /** The products of the list that was opened last. */
  wishlistMap: readonly Product[];
  /** The last loaded page of that list. */
  wishListItems: WishlistPage;
  wishlistPagination: WishlistPagination;
  /** A product has been deleted from that list, or moved to another one. */
  isDelete: boolean;
  isMoved: boolean;
  /** The member's past purchases, and the last answer with its pagination. */
  buyItAgainList: readonly Product[];
  buyItAgainResponse?: ProductSearchResult;
  /** A shorter list of past purchases, for screens that show only a few. */
  buyItAgain: readonly Product[];
  pageInfo: { page?: number; pageSize?: number; totalCount?: number };
  /** Products with a stock alarm, of which the member can select some, and the number of their pages. */
  wishlistGoodList: readonly SelectableInterest[];
  numOfPages: number;
  tempWishlistItems: readonly WishlistEntry[];
  /** The products for which the member has set a stock alarm. */
  notifyMeList: readonly ProductInterest[];
  notifyMePageInfo: NotifyMePageInfo;
  /** The products of a shared list that was opened by a link. */
  shareWishList: readonly WishlistEntry[];
  fetching: boolean;
  error: true | null;
}
export const INITIAL_STATE: WishListState = {
  wishList: [],
  isDefaultListAsked: false,
  isDefaultListMissing: false,
  wishlistMap: [],
  wishListItems: {},
  wishlistPagination: { count: 10, hasNext: true, hasPrevious: false, page: 0, totalCount: 0, totalPages: 0 },
  isDelete: false,
  isMoved: false,
  buyItAgainList: [],
  buyItAgain: [],
  pageInfo: { page: 0, pageSize: 20 },
  wishlistGoodList: [],
  numOfPages: 0,
  tempWishlistItems: [],
  notifyMeList: [],
  notifyMePageInfo: { count: 0, page: 0, totalPages: 0 },
  shareWishList: [],
  fetching: false,
  error: null,
};

const requestDone = { fetching: false, error: null };
/** Lists are opened and changed by their code, so one without a code cannot be used. */
const usable = (lists: readonly WishlistInfo[]) => lists.filter(({ code }) => code);
const failed = () => ({ fetching: false, error: true as const });

const setters = {
  getWishListSuccess: (wishList: readonly WishlistInfo[]) => ({ wishList: usable(wishList), ...requestDone }),
  getWishListFailure: failed,
  getDefaultWishListFailure: () => ({ ...failed(), isDefaultListMissing: true }),
  getBuyItAgainListFailure: failed,
  getWishlistGoodListFailure: failed,
  createWishlistSuccess: (wishList: readonly WishlistInfo[] = []) => ({ wishList: usable(wishList), ...requestDone }),
  getNotifyMeListSuccess: (notifyMeList: readonly ProductInterest[] = [], notifyMePageInfo: NotifyMePageInfo = {}) => ({
    notifyMeList,
    notifyMePageInfo,
    ...requestDone,
  }),
  getBuyItAgainSuccess: (buyItAgain: readonly Product[] = [], pageInfo: WishListState['pageInfo'] = {}) => ({
    buyItAgain,
    pageInfo,
    ...requestDone,
  }),
  getWishlistGoodListSuccess: (wishlistGoodList: readonly SelectableInterest[] = [], numOfPages = 0) => ({
    wishlistGoodList,
    numOfPages,
    ...requestDone,
  }),
  createProductInterestSuccess: (wishlistGoodList: readonly SelectableInterest[]) => ({
    wishlistGoodList,
    ...requestDone,
  }),
  setWishlistGoodList: () => ({ wishlistGoodList: [] }),
  getSelectedWishListItemsSuccess: (wishListItems: WishlistPage = {}) => ({
    wishListItems,
    wishlistPagination: wishListItems.pagination ?? {},
  }),
  deleteWishlistItem: (isDelete: boolean) => ({ isDelete }),
  moveWishlistItem: (isMoved: boolean) => ({ isMoved }),
  getShareWishListSuccess: ({ entries = [] }: SharedWishlist) => ({ shareWishList: entries, ...requestDone }),
  setFetching: (fetching: boolean) => ({ fetching }),
} satisfies Record<string, (...args: never[]) => Partial<WishListState>>;

interface NotifyMeParam extends NotifyMeQuery {
  page?: number;
  onSuccess?: (answer: NotifyMePage) => void;
}

interface WishlistOutcomes {
  onSuccess?: (answer: ApiResult<WishlistSearchResult | undefined>) => void;
  onFailure?: (error: ApiError) => void;
}

type Lists = readonly WishlistInfo[];

/** Only notifications: the screens send the requests themselves. */
const notificationActions = {
  setWishListUserData: (data: unknown) => ({ data }),
  addNewWishlistName: (data: unknown) => ({ data }),
  moveToWishlist: (data: unknown) => ({ data }),
  shareCartMoveToWishlist: (data: unknown) => ({ data }),
  deleteItems: (data: unknown) => ({ data }),
  removeItemFromWishlist: (data: unknown) => ({ data }),
  addShareListToWishListMap: (Id: string) => ({ Id }),
};

const { creators, types, reducerOf } = defineActions({
  ...setters,
  ...notificationActions,
  getWishList: (
    data?: unknown,
    logout?: boolean,
    deviceId?: string,
    onSuccess?: (answer: { data?: { wishlists?: Lists } }) => void,
    onFailure?: () => void,
  ) => ({ data, logout, deviceId, onSuccess, onFailure }),
  /** Creates the default list for a member without any. */
  getDefaultWishList: () => ({}),
  getDefaultWishListSuccess: (data?: WishlistInfo) => ({ data }),
  /** Loads a page of a list. The flags tell whether a product has just been deleted from it or moved. */
  getSelectedWishListItems: (
    wishlistCode: string,
    page: number,
    pageSize: number,
    isDelete: boolean,
    isMoved: boolean,
    onSuccess?: (entries?: readonly WishlistEntry[]) => void,
  ) => ({ wishlistCode, page, pageSize, isDelete, isMoved, onSuccess }),
  /** The first page replaces the known products, and later ones are appended. */
  updateWishListMap: (data: WishlistPage = {}) => ({ data }),
  /** Searches the products of a list. Only the caller gets the result. */
  getWishlistDetailsWithQuery: (payload: WishlistSearch & WishlistOutcomes) => ({ payload }),
  createWishlist: (wishlistName: string) => ({ wishlistName }),
  deleteWishlist: (wishListId: string) => ({ wishListId }),
  deleteWishlistSuccess: (wishListId: string) => ({ wishListId }),
  changeWishlistNameSuccess: (data: WishlistInfo) => ({ data }),
  addItemToWishlist: (data: { wishlistCode: string; productCode: string }) => ({ data }),
  createProductInterest: (pCode: string) => ({ pCode }),
  deleteProductInterest: (productCode: string) => ({ productCode }),
  deleteProductInterestSuccess: (productCode: string) => ({ productCode }),
  selectOne: (params: { itemCode: string; selected: boolean }) => ({ params }),
  selectEmpty: () => ({}),
  getBuyItAgain: () => ({}),
  getBuyItAgainList: (
    param: BuyItAgainQuery & ListingRequest,
    refresh?: boolean,
    onSuccess?: (answer?: ProductSearchResult) => void,
  ) => ({ param, refresh, onSuccess }),
  setBuyItAgainList: (
    buyItAgainList: readonly Product[] = [],
    pageInfo: WishListState['pageInfo'] = {},
    refresh = false,
    response?: ProductSearchResult,
  ) => ({ buyItAgainList, pageInfo, refresh, response }),
  /** Only a notification that a product was added to a list, which loads its products when it is opened. */
  addItemToWishListMap: (itemCode: string) => ({ itemCode }),
  removeItemFromWishListMap: (itemCode: string) => ({ itemCode }),
  /** Loads a page of the products with a stock alarm, for `onSuccess` or else into the store. */
  getNotifyMe: (param?: NotifyMeParam, refresh?: boolean) => ({ param, refresh }),
  getShareWishList: (
    data: { wishListId: string; page: number; pageSize: number },
    onFailure?: (errorCode: string) => void,
  ) => ({ data, onFailure }),
  /** Exactly one of the callbacks is called. */
  addWishlistEntriesToCart: (
    wishlistCode: string,
    onSuccess?: () => void,
    onFailure?: (errorCode: string) => void,
  ) => ({ wishlistCode, onSuccess, onFailure }),
  /** Moves products from the cart to a list. Any that cannot be moved stay in the cart. */
  addProductsToWishlist: (payload: ProductsForWishlist & OutcomeCallbacks) => ({ payload }),
  syncGoodsListOutOfStock: () => ({}),
});
export default creators;
export const WishListTypes = types;

/** Appends a further page of a list to its products; a first page replaces them. */
function updateWishListMap(state: WishListState, { data: { entries = [], pagination } }: { data: WishlistPage }) {
  const products = [...new Set(entries.flatMap(({ product }) => product ?? []))];
  const { page = 0, totalPages = 0 } = pagination ?? {};
  return page > 0 && page < totalPages
    ? { ...state, wishlistMap: [...state.wishlistMap, ...products] }
    : { ...state, wishlistMap: products, isDelete: false, isMoved: false };
}

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  SET_WISH_LIST_USER_DATA: unchanged,
  ADD_NEW_WISHLIST_NAME: unchanged,
  MOVE_TO_WISHLIST: unchanged,
  SHARE_CART_MOVE_TO_WISHLIST: unchanged,
  DELETE_ITEMS: unchanged,
  REMOVE_ITEM_FROM_WISHLIST: unchanged,
  ADD_SHARE_LIST_TO_WISH_LIST_MAP: unchanged,
  // The bottom sheet over a product shows the result itself, and the list loads its products when it is opened.
  ADD_ITEM_TO_WISH_LIST_MAP: unchanged,
  REMOVE_ITEM_FROM_WISH_LIST_MAP: (state, { itemCode }) => ({
    ...state,
    wishlistMap: state.wishlistMap.filter(({ code = '' }) => stripBpPrefix(code) !== stripBpPrefix(itemCode)),
    isDelete: true,
    ...requestDone,
  }),
  SELECT_ONE: (state, { params: { itemCode, selected } }) => ({
    ...state,
    wishlistGoodList: state.wishlistGoodList.map((one) => (one.itemCode === itemCode ? { ...one, selected } : one)),
  }),
  SELECT_EMPTY: (state) => ({
    ...state,
    wishlistGoodList: state.wishlistGoodList.map((one) => ({ ...one, selected: false })),
  }),
  DELETE_PRODUCT_INTEREST_SUCCESS: (state, { productCode }) => ({
    ...state,
    wishlistGoodList: state.wishlistGoodList.filter(({ product }) => product?.baseProduct !== productCode),
    ...requestDone,
  }),
  UPDATE_WISH_LIST_MAP: updateWishListMap,
  DELETE_WISHLIST_SUCCESS: (state, { wishListId }) => ({
    ...state,
    wishList: state.wishList.filter(({ pk }) => pk !== wishListId),
    ...requestDone,
  }),
  CHANGE_WISHLIST_NAME_SUCCESS: (state, { data }) => ({
    ...state,
    wishList: state.wishList.map((list) => (list.pk === data.pk ? data : list)),
    ...requestDone,
  }),
  SET_BUY_IT_AGAIN_LIST: (state, { buyItAgainList, pageInfo, refresh, response }) => ({
    ...state,
    buyItAgainList: refresh ? buyItAgainList : [...state.buyItAgainList, ...buyItAgainList],
    buyItAgainResponse: response,
    pageInfo,
  }),
  GET_DEFAULT_WISH_LIST: (state) => ({ ...state, isDefaultListAsked: true, isDefaultListMissing: false }),
  GET_DEFAULT_WISH_LIST_SUCCESS: (state, { data }) => ({
    ...state,
    wishList: [
      ...(data ? [data] : []),
      ...state.wishList.filter(({ isDefault, code }) => !isDefault && (!data?.code || code !== data.code)),
    ],
    ...requestDone,
  }),
});
