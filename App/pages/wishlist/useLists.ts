import { useCallback, useState } from 'react';
import { useSelector } from 'react-redux';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import WishListActions from '@/store/wishlist/slice';

/** The member's wishlists, of which everybody has one, and whether there are none because they could not be had. */
export function useLists() {
  const lists = useSelector(({ wishList }: RootState) => wishList.wishList);
  const [hasFailed, setHasFailed] = useState(false);
  const load = useCallback(() => {
    const onSuccess = () => {
      setHasFailed(false);
      const { wishList, isDefaultListAsked } = AppStore.getState().wishList;
      if (!wishList.length && !isDefaultListAsked) AppStore.dispatch(WishListActions.getDefaultWishList());
    };
    const onFailure = () => setHasFailed(true);
    AppStore.dispatch(WishListActions.getWishList(undefined, undefined, undefined, onSuccess, onFailure));
  }, []);
  return { lists, load, hasFailed: hasFailed && !lists.length };
}
