import type { Product } from '@/services/product/records';
import type {
  NotifyMePage,
  NotifyMePageInfo,
  NotifyMeQuery,
  ProductInterest,
  ProductsForWishlist,
  SharedWishlist,
  WishlistEntry,
  WishlistInfo,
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
  getShareWishListSuccess: ({ entries = [] }: SharedWishlist) => ({ shareWishList: entries }),
  setFetching: (fetching: boolean) => ({ fetching }),
} satisfies Record<string, (...args: never[]) => Partial<WishListState>>;

export interface NotifyMeParam extends NotifyMeQuery {
  page?: number;
  onSuccess?: (answer: NotifyMePage) => void;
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

export const reducer = reducerOf(INITIAL_STATE, {
  ...storing(setters),
  // The sheet over a product tells more itself, and the list shows it when it is opened.
  ADD_ITEM_TO_WISH_LIST_MAP: unchanged,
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
