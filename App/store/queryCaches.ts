import { createApi, fakeBaseQuery } from '@reduxjs/toolkit/query/react';

// Each feature adds its endpoints with `injectEndpoints`, and calls its own API functions in them.
const cache = <Name extends string>(reducerPath: Name) =>
  createApi({ reducerPath, baseQuery: fakeBaseQuery<{ code: string; message?: string }>(), endpoints: () => ({}) });

export const wishListApiSlice = cache('wishListApi');
export const reviewApiSlice = cache('reviewApiSlice');
export const productApiSlice = cache('productApi');
export const cartApiSlice = cache('cartApiSlice');
