/*
 * Turns the move of cart products, which runs as a store action with callbacks, into a mutation
 * whose result a component can await.
 */
import { GENERAL_HYBRIS_ERR_MSG } from '@/services/http/HybrisErrorCodes';
import type { ProductsForWishlist } from '@/services/wishlist/records';
import { dispatchAsync } from '../dispatchAsync';
import { wishListApiSlice } from '../queryCaches';
import WishListActions from './slice';

export const { useAddProductsToWishListMutation, endpoints } = wishListApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** Moves products from the cart to a list, queued with the other changes to the cart. */
    addProductsToWishList: build.mutation<null, ProductsForWishlist>({
      queryFn: async (products) =>
        dispatchAsync<{ data: null } | { error: string }>((resolve) =>
          WishListActions.addProductsToWishlist({
            ...products,
            onSuccess: () => resolve({ data: null }),
            // A failure reported without a code gets the general one here, so the mutation still
            // ends with an error.
            onFailure: (error = GENERAL_HYBRIS_ERR_MSG) => resolve({ error }),
          }),
        ),
    }),
  }),
});
