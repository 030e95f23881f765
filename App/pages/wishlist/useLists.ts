import { useCallback, useState } from 'react';
import { useSelector } from 'react-redux';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import WishListActions from '@/store/wishlist/slice';

/** The member's wishlists, and whether there are none because they could not be had. */
export function useLists() {
  const lists = useSelector(({ wishList }: RootState) => wishList.wishList);
  const [hasFailed, setHasFailed] = useState(false);
  const load = useCallback(() => {
    const end = (failed: boolean) => () => setHasFailed(failed);
    AppStore.dispatch(WishListActions.getWishList(undefined, undefined, undefined, end(false), end(true)));
  }, []);
  return { lists, load, hasFailed: hasFailed && !lists.length };
}
