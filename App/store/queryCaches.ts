import { createApi, fakeBaseQuery } from '@reduxjs/toolkit/query/react';
import { fillPlaces } from './cachePlaces';

// Each feature adds its endpoints with `injectEndpoints`, and calls its own API functions in them.
const cache = <Name extends string, Failure = { code: string; message?: string }>(reducerPath: Name) =>
  createApi({ reducerPath, baseQuery: fakeBaseQuery<Failure>(), endpoints: () => ({}) });

export const wishListApiSlice = cache<'wishListApi', string>('wishListApi');
export const reviewApiSlice = cache('reviewApiSlice');
export const productApiSlice = cache('productApi');
export const cartApiSlice = cache<'cartApiSlice', string>('cartApiSlice');

fillPlaces(wishListApiSlice, reviewApiSlice, productApiSlice, cartApiSlice);
