import { combineReducers } from '@reduxjs/toolkit';
import { reducer as base } from './base/slice';
import { reducer as notification } from './notification/slice';
import { cartApiSlice, productApiSlice, reviewApiSlice, wishListApiSlice } from './queryCaches';
import { reducer as startUp } from './startUp/slice';

/** Holds the place of a slice whose feature is not built yet. */
const vacant = (state: Readonly<Record<string, unknown>> = {}) => state;

export const reducers = combineReducers({
  base,
  promotion: vacant,
  goods: vacant,
  goodsReview: vacant,
  redemption: vacant,
  customModuleStore: vacant,
  category: vacant,
  cart: vacant,
  vip: vacant,
  itemFilter: vacant,
  itemBrand: vacant,
  order: vacant,
  notification,
  store: vacant,
  account: vacant,
  news: vacant,
  delivery: vacant,
  wishList: vacant,
  brand: vacant,
  city: vacant,
  startUp,
  search: vacant,
  citiPoint: vacant,
  biometrics: vacant,
  form: vacant,
  vop: vacant,
  checkout: vacant,
  fa: vacant,
  uxcam: vacant,
  grabCoupon: vacant,
  waitingroom: vacant,
  oneTrust: vacant,
  [wishListApiSlice.reducerPath]: wishListApiSlice.reducer,
  [reviewApiSlice.reducerPath]: reviewApiSlice.reducer,
  [productApiSlice.reducerPath]: productApiSlice.reducer,
  [cartApiSlice.reducerPath]: cartApiSlice.reducer,
});

export type RootState = ReturnType<typeof reducers>;
