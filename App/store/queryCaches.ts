import { createApi, fakeBaseQuery } from '@reduxjs/toolkit/query/react';
import { put } from 'typed-redux-saga';
import type BaseActions from './base/slice';
import type { Workers } from './watch';

// Each feature adds its endpoints with `injectEndpoints`, and calls its own API functions in them.
const cache = <Name extends string, Failure = { code: string; message?: string }>(reducerPath: Name) =>
  createApi({ reducerPath, baseQuery: fakeBaseQuery<Failure>(), endpoints: () => ({}) });

export const wishListApiSlice = cache<'wishListApi', string>('wishListApi');
export const reviewApiSlice = cache('reviewApiSlice');
export const productApiSlice = cache('productApi');
export const cartApiSlice = cache<'cartApiSlice', string>('cartApiSlice');

export const workers = {
  *memberLeft() {
    for (const { util } of [wishListApiSlice, reviewApiSlice, productApiSlice, cartApiSlice])
      yield* put(util.resetApiState());
  },
} satisfies Workers<typeof BaseActions>;
