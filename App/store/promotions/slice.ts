import type { Product } from '@/services/product/records';
import { defineActions, storing } from '../defineActions';

/** Products that home modules have loaded: by tab, module and list. */
type LoadedProducts = Readonly<
  Record<
    string,
    Readonly<Record<string, Readonly<Record<string, readonly Product[] | undefined>> | undefined>> | undefined
  >
>;

export const INITIAL_STATE = {
  homePagePromotionGoods: {} as LoadedProducts,
  /** Today is the day of the partner bank's cards. */
  bankDay: undefined as unknown,
};
export type PromotionState = typeof INITIAL_STATE;

const setters = {
  setBankDay: (bankDay: unknown) => ({ bankDay }),
} satisfies Record<string, (...args: never[]) => Partial<PromotionState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  setHomePagePromotionGoods: (
    data: readonly Product[],
    /** The list: a category, or "BUYITAGAIN". */
    categoryCode: string,
    /** The module's place; modules without one share what they have loaded. */
    index: number | string | undefined,
    homePageNumber: number,
  ) => ({ data, categoryCode, index, homePageNumber }),
  /** Of one tab, or of all. */
  clearHomePagePromotionCache: (homePageNumber?: number) => ({ homePageNumber }),
});
export default creators;
export const PromotionTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  ...storing(setters),
  SET_HOME_PAGE_PROMOTION_GOODS(state, { data, categoryCode, index, homePageNumber }) {
    const page = state.homePagePromotionGoods[homePageNumber];
    const module = { ...page?.[String(index)], [categoryCode]: data };
    return {
      ...state,
      homePagePromotionGoods: {
        ...state.homePagePromotionGoods,
        [homePageNumber]: { ...page, [String(index)]: module },
      },
    };
  },
  CLEAR_HOME_PAGE_PROMOTION_CACHE: (state, { homePageNumber }) => ({
    ...state,
    homePagePromotionGoods:
      homePageNumber === undefined ? {} : { ...state.homePagePromotionGoods, [homePageNumber]: undefined },
  }),
});
