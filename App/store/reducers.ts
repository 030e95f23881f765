/*
 * Combines the reducers of all features into the root reducer, and derives two types from the same
 * `slices` object: the shape of the state, and the names of the actions that only a worker can
 * answer. A slice added to the object is therefore covered by both. The query caches are imported
 * as types only, so this import doesn't load their code; `lazyCacheReducer` fills their places in
 * the state. Their keys must equal the `reducerPath` of each cache, because RTK Query looks for
 * its state there.
 */
import { combineReducers } from '@reduxjs/toolkit';
import { reducer as biometrics } from './account/biometricsSlice';
import { reducer as account } from './account/slice';
import { reducer as citiPoint } from './bank-offers/pointsSlice';
import { reducer as vop } from './bank-offers/slice';
import { reducer as base } from './base/slice';
import { reducer as itemBrand } from './brands/slice';
import { reducer as cart } from './cart/slice';
import { reducer as category } from './category/slice';
import { reducer as checkout } from './checkout/slice';
import { reducer as grabCoupon } from './coupons/grabSlice';
import { reducer as vip } from './coupons/slice';
import { reducer as brand } from './delivery/brandSlice';
import { reducer as city } from './delivery/citySlice';
import { reducer as delivery } from './delivery/slice';
import { reducer as store } from './delivery/storeSlice';
import { reducer as fa } from './fa/slice';
import { reducer as itemFilter } from './filters/slice';
import { reducer as form } from './forms/slice';
import { reducer as customModuleStore } from './home/slice';
import { lazyCacheReducer } from './lazyCaches';
import { reducer as news } from './news/slice';
import { reducer as notification } from './notification/slice';
import { reducer as oneTrust } from './one-trust/slice';
import { reducer as order } from './orders/slice';
import { reducer as goodsReview } from './product/reviewSlice';
import { reducer as goods } from './product/slice';
import { reducer as promotion } from './promotions/slice';
import type { cartApiSlice, productApiSlice, reviewApiSlice, wishListApiSlice } from './queryCaches';
import { reducer as search } from './search/slice';
import { reducer as startUp } from './start-up/slice';
import { reducer as uxcam } from './uxcam/slice';
import { reducer as waitingroom } from './waiting-room/slice';
import { reducer as wishList } from './wishlist/slice';

/** For a slice that the state must contain but that the app doesn't use. */
const unusedSlice = (state: Readonly<Record<string, unknown>> = {}) => state;

/**
 * When a member leaves, their slices are reset. Those with `MEMBER_LEFT: unchanged` are kept, because they belong to the
 * shop or the device.
 */
const slices = {
  base,
  promotion,
  goods,
  goodsReview,
  redemption: unusedSlice,
  customModuleStore,
  category,
  cart,
  vip,
  itemFilter,
  itemBrand,
  order,
  notification,
  store,
  account,
  news,
  delivery,
  wishList,
  brand,
  city,
  startUp,
  search,
  citiPoint,
  biometrics,
  form,
  vop,
  checkout,
  fa,
  uxcam,
  grabCoupon,
  waitingroom,
  oneTrust,
  wishListApi: lazyCacheReducer<ReturnType<typeof wishListApiSlice.reducer>>('wishListApi'),
  reviewApiSlice: lazyCacheReducer<ReturnType<typeof reviewApiSlice.reducer>>('reviewApiSlice'),
  productApi: lazyCacheReducer<ReturnType<typeof productApiSlice.reducer>>('productApi'),
  cartApiSlice: lazyCacheReducer<ReturnType<typeof cartApiSlice.reducer>>('cartApiSlice'),
};
/**
 * Each reducer sees only its own part of the state, under its key in `slices`. Renaming a key
 * moves that part and breaks the selectors that read it.
 */
export const reducers = combineReducers(slices);

/**
 * Inferred, so it can't drift from the reducers. Selectors in sagas, such as `beginningOf` for the
 * search lists, rely on it.
 */
export type RootState = ReturnType<typeof reducers>;

/**
 * Reads the names from the type of a reducer's `unanswered` property. Applied to a union of
 * reducers, it takes them one at a time and joins the results; a reducer without such names adds
 * never, which vanishes. `Extract` drops whatever isn't a string, such as undefined. For example,
 * "getNewsList" is among the names, but "setNewsLoading" isn't, because a reducer handles it.
 */
type UnansweredBy<Reducer> = Reducer extends { unanswered?: infer Name } ? Extract<Name, string> : never;
/** The creators whose actions no reducer handles, so that each needs a worker. */
export type UnhandledCreatorName = UnansweredBy<(typeof slices)[keyof typeof slices]>;
