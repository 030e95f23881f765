/*
 * Adds a mutation to the shared cart API slice that deletes a list of validated coupon codes from
 * the current cart. The user and the cart are read from the store when the mutation runs, and a
 * failure is returned as an error code instead of being thrown.
 */
import { CartApi } from '@/services/cart/CartApi';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { userId } from '../../base/slice';
import { currentCartId } from '../../cart/selectors';
import { cartApiSlice } from '../../queryCaches';
import type { RootState } from '../../reducers';

export const { useRemoveValidatedCouponsMutation, endpoints } = cartApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** Removes coupons that the platform has validated for this cart. */
    removeValidatedCoupons: build.mutation<null, readonly string[]>({
      async queryFn(codes, { getState }) {
        const state = getState() as RootState;
        const cartId = currentCartId(state) ?? '';
        try {
          // One request per code, all in parallel. The first failure decides the result but
          // doesn't stop the others, so some coupons can be gone although an error is returned.
          await Promise.all(codes.map((code) => CartApi.deleteValidatedCoupon(userId(state), cartId, code)));
          return { data: null };
        } catch (error) {
          return { error: getHybrisErrorCode(error as ApiError) };
        }
      },
    }),
  }),
});
