import type { ApiError, ApiResult } from '@/services/http/options';
import type { Product, ProductSearchResult } from '@/services/product/records';
import type { ListingRequest } from '@/services/product/requests';
import type {
  BoughtQuery,
  NotifyMePage,
  NotifyMePageInfo,
  NotifyMeQuery,
  ProductInterest,
  ProductsForWishlist,
  SharedWishlist,
  WishlistEntry,
  WishlistFound,
  WishlistInfo,
  WishlistPage,
  WishlistPagination,
  WishlistSearch,
} from '@/services/wishlist/records';
import type { Outcomes } from '../cart/linesSlice';
import { defineActions, storing, unchanged } from '../defineActions';

export interface WishListState {
  /** The member's lists, the oldest first. */
  wishList: readonly WishlistInfo[];
  /** The member has been given the list that everybody has, or will be: one request does for all screens. */
  isDefaultListAsked: boolean;
  /** The products of the list that was opened last. */
  wishlistMap: readonly Product[];
  /** The page of it that was loaded last. */
  wishListItems: WishlistPage;
  wishlistPagination: WishlistPagination;
  /** Something has left that list, for good or for another one. */
  isDelete: boolean;
  isMoved: boolean;
  /** What the member has bought before, and how many pages of it there are. */
  buyItAgainList: readonly Product[];
  buyItAgainResponse?: ProductSearchResult;
  pageInfo: { page?: number; pageSize?: number; totalCount?: number };
  /** What the member waits for. */
  notifyMeList: readonly ProductInterest[];
  notifyMePageInfo: NotifyMePageInfo;
  /** What is in the list of somebody else that a link has opened. */
  shareWishList: readonly WishlistEntry[];
  fetching: boolean;
  error: true | null;
}
export const INITIAL_STATE: WishListState = {
  wishList: [],
  isDefaultListAsked: false,
  wishlistMap: [],
  wishListItems: {},
  wishlistPagination: { count: 10, hasNext: true, hasPrevious: false, page: 0, totalCount: 0, totalPages: 0 },
  isDelete: false,
  isMoved: false,
  buyItAgainList: [],
  pageInfo: { page: 0, pageSize: 20, totalCount: 0 },
  notifyMeList: [],
  notifyMePageInfo: { count: 0, page: 0, totalCount: 0, totalPages: 0 },
  shareWishList: [],
  fetching: false,
  error: null,
};

const setters = {
  getWishListSuccess: (wishList: readonly WishlistInfo[]) => ({ wishList, error: null }),
  getWishListFailure: () => ({ error: true as const }),
  createWishlistSuccess: (wishList: readonly WishlistInfo[] = []) => ({ wishList, error: null }),
  getNotifyMeListSuccess: (notifyMeList: readonly ProductInterest[] = [], notifyMePageInfo: NotifyMePageInfo = {}) => ({
    notifyMeList,
    notifyMePageInfo,
    error: null,
  }),
  getSelectedWishListItemsSuccess: (wishListItems: WishlistPage = {}) => ({
    wishListItems,
    wishlistPagination: wishListItems.pagination ?? {},
  }),
  deleteWishlistItem: (isDelete: boolean) => ({ isDelete }),
  moveWishlistItem: (isMoved: boolean) => ({ isMoved }),
  getShareWishListSuccess: ({ entries = [] }: SharedWishlist) => ({ shareWishList: entries }),
  setFetching: (fetching: boolean) => ({ fetching }),
} satisfies Record<string, (...args: never[]) => Partial<WishListState>>;

export interface NotifyMeParam extends NotifyMeQuery {
  page?: number;
  onSuccess?: (answer: NotifyMePage) => void;
}

interface WishlistOutcomes {
  onSuccess?: (answer: ApiResult<WishlistFound | undefined>) => void;
  onFailure?: (error: ApiError) => void;
}

type Lists = readonly WishlistInfo[];

const { creators, types, reducerOf } = defineActions({
  ...setters,
  getWishList: (
    data?: unknown,
    logout?: boolean,
    deviceId?: string,
    onSuccess?: (answer: { data?: { wishlists?: Lists } }) => void,
    onFailure?: () => void,
  ) => ({ data, logout, deviceId, onSuccess, onFailure }),
  /** Gives a member without any list the one that everybody has. */
  getDefaultWishList: () => ({}),
  getDefaultWishListSuccess: (data?: WishlistInfo) => ({ data }),
  /** Loads a page of a list. The two flags say whether something has just left it. */
  getSelectedWishListItems: (
    wishlistCode: string,
    page: number,
    pageSize: number,
    isDelete: boolean,
    isMoved: boolean,
    onSuccess?: (entries?: readonly WishlistEntry[]) => void,
  ) => ({ wishlistCode, page, pageSize, isDelete, isMoved, onSuccess }),
  /** A first page takes the place of the products that are known, and a later one follows them. */
  updateWishListMap: (data: WishlistPage = {}) => ({ data }),
  /** Searches among the products of a list, for the caller alone. */
  getWishlistDetailsWithQuery: (payload: WishlistSearch & WishlistOutcomes) => ({ payload }),
  createWishlist: (wishlistName: string) => ({ wishlistName }),
  deleteWishlist: (wishListId: string) => ({ wishListId }),
  deleteWishlistSuccess: (wishListId: string) => ({ wishListId }),
  changeWishlistNameSuccess: (data: WishlistInfo) => ({ data }),
  addItemToWishlist: (data: { wishlistCode: string; productCode: string }) => ({ data }),
  createProductInterest: (pCode: string) => ({ pCode }),
  deleteProductInterest: (productCode: string) => ({ productCode }),
  getBuyItAgainList: (
    param: BoughtQuery & ListingRequest,
    refresh?: boolean,
    onSuccess?: (answer?: ProductSearchResult) => void,
  ) => ({ param, refresh, onSuccess }),
  setBuyItAgainList: (
    buyItAgainList: readonly Product[] = [],
    pageInfo: WishListState['pageInfo'] = {},
    refresh = false,
    response?: ProductSearchResult,
  ) => ({ buyItAgainList, pageInfo, refresh, response }),
  /** Told that a product has gone onto a list; which one it is shows when that list is opened. */
  addItemToWishListMap: (itemCode: string) => ({ itemCode }),
  /** Loads a page of what the member waits for, for `onSuccess` or else into the store. */
  getNotifyMe: (param?: NotifyMeParam, refresh?: boolean) => ({ param, refresh }),
  getShareWishList: (
    data: { wishListId: string; page: number; pageSize: number },
    onFailure?: (errorCode: string) => void,
  ) => ({ data, onFailure }),
  /** Exactly one of the two is called. */
  addWishlistEntriesToCart: (
    wishlistCode: string,
    onSuccess?: () => void,
    onFailure?: (errorCode: string) => void,
  ) => ({ wishlistCode, onSuccess, onFailure }),
  /** Moves products from the cart to a list: what does not arrive there stays in the cart. */
  addProductsToWishlist: (payload: ProductsForWishlist & Outcomes) => ({ payload }),
  syncGoodsListOutOfStock: () => ({}),
});
export default creators;
export const WishListTypes = types;

/** What a page of a list adds to its products, or replaces them with. */
function updateWishListMap(state: WishListState, { data: { entries = [], pagination } }: { data: WishlistPage }) {
  const products = [...new Set(entries.flatMap(({ product }) => product ?? []))];
  const { page = 0, totalPages = 0 } = pagination ?? {};
  return page > 0 && page < totalPages
    ? { ...state, wishlistMap: [...state.wishlistMap, ...products] }
    : { ...state, wishlistMap: products, isDelete: false, isMoved: false };
}

export const reducer = reducerOf(INITIAL_STATE, {
  ...storing(setters),
  // The sheet over a product tells more itself, and the list shows it when it is opened.
  ADD_ITEM_TO_WISH_LIST_MAP: unchanged,
  UPDATE_WISH_LIST_MAP: updateWishListMap,
  DELETE_WISHLIST_SUCCESS: (state, { wishListId }) => ({
    ...state,
    wishList: state.wishList.filter(({ pk }) => pk !== wishListId),
  }),
  CHANGE_WISHLIST_NAME_SUCCESS: (state, { data }) => ({
    ...state,
    wishList: state.wishList.map((list) => (list.pk === data.pk ? data : list)),
  }),
  SET_BUY_IT_AGAIN_LIST: (state, { buyItAgainList, pageInfo, refresh, response }) => ({
    ...state,
    buyItAgainList: refresh ? buyItAgainList : [...state.buyItAgainList, ...buyItAgainList],
    buyItAgainResponse: response,
    pageInfo,
  }),
  GET_DEFAULT_WISH_LIST: (state) => ({ ...state, isDefaultListAsked: true }),
  GET_DEFAULT_WISH_LIST_SUCCESS: (state, { data }) => ({
    ...state,
    wishList: [
      ...(data ? [data] : []),
      ...state.wishList.filter(({ isDefault, code }) => !isDefault && (!data?.code || code !== data.code)),
    ],
    error: null,
  }),
});
