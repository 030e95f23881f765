import { defineActions, storing } from '../defineActions';

export interface WishListState {
  list: readonly unknown[];
  /** Which products are in a list, by code. */
  wishListMap: Readonly<Record<string, unknown>>;
}
export const INITIAL_STATE: WishListState = { list: [], wishListMap: {} };

const setters = {
  getWishListSuccess: (list: readonly unknown[]) => ({ list }),
  updateWishListMap: (wishListMap: WishListState['wishListMap']) => ({ wishListMap }),
} satisfies Record<string, (...args: never[]) => Partial<WishListState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  getWishList: () => ({}),
  syncGoodsListOutOfStock: () => ({}),
});
export default creators;
export const WishListTypes = types;

export const reducer = reducerOf(INITIAL_STATE, storing(setters));
