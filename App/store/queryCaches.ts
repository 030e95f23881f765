import { createApi, fakeBaseQuery } from '@reduxjs/toolkit/query/react';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { registerCaches } from './lazyCaches';

// Each feature adds its endpoints with `injectEndpoints`. They call the feature's own API functions, so there is no
// base query.
const createQueryCache = <Name extends string, Failure = { code: string; message?: string }>(reducerPath: Name) =>
  createApi({ reducerPath, baseQuery: fakeBaseQuery<Failure>(), endpoints: () => ({}) });

/** Converts a request's outcome to the form that `queryFn` returns. */
export const toQueryResult = async <Answer>(request: Promise<Answer>) =>
  request.then(
    (data) => ({ data }),
    (error: ApiError) => ({ error: { code: getHybrisErrorCode(error), message: error.message } }),
  );

export const wishListApiSlice = createQueryCache<'wishListApi', string>('wishListApi');
export const reviewApiSlice = createQueryCache('reviewApiSlice');
export const productApiSlice = createQueryCache('productApi');
export const cartApiSlice = createQueryCache<'cartApiSlice', string>('cartApiSlice');

registerCaches(wishListApiSlice, reviewApiSlice, productApiSlice, cartApiSlice);
