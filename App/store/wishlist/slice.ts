import type { SharedWishlist, WishlistEntry, WishlistInfo } from '@/services/wishlist/records';
import { defineActions, storing } from '../defineActions';

export interface WishListState {
  /** The member's lists, the oldest first. */
  wishList: readonly WishlistInfo[];
  /** Which products are in a list, by code. */
  wishListMap: Readonly<Record<string, unknown>>;
  /** What is in the list of somebody else that a link has opened. */
  shareWishList: readonly WishlistEntry[];
  fetching: boolean;
  error: true | null;
}
export const INITIAL_STATE: WishListState = {
  wishList: [],
  wishListMap: {},
  shareWishList: [],
  fetching: false,
  error: null,
};

const setters = {
  getWishListSuccess: (wishList: readonly WishlistInfo[]) => ({ wishList, error: null }),
  getWishListFailure: () => ({ error: true as const }),
  updateWishListMap: (wishListMap: WishListState['wishListMap']) => ({ wishListMap }),
  getShareWishListSuccess: ({ entries = [] }: SharedWishlist) => ({ shareWishList: entries }),
  setFetching: (fetching: boolean) => ({ fetching }),
} satisfies Record<string, (...args: never[]) => Partial<WishListState>>;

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
  syncGoodsListOutOfStock: () => ({}),
});
export default creators;
export const WishListTypes = types;

export const reducer = reducerOf(INITIAL_STATE, storing(setters));
