import { useCallback, useState } from 'react';
import { useSelector } from 'react-redux';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import WishListActions from '@/store/wishlist/slice';

/**
 * The member's wishlists, of which everybody has one, and whether there are none because they could not be loaded. Until
 * they are `loaded`, the store may know only some of them.
 */
export function useLists() {
  const lists = useSelector(({ wishList }: RootState) => wishList.wishList);
  const isMissing = useSelector(({ wishList }: RootState) => wishList.isDefaultListMissing);
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const load = useCallback(() => {
    const onSuccess = () => {
      setState('loaded');
      const { wishList, isDefaultListAsked, isDefaultListMissing } = AppStore.getState().wishList;
      if (!wishList.length && (isDefaultListMissing || !isDefaultListAsked))
        AppStore.dispatch(WishListActions.getDefaultWishList());
    };
    const onFailure = () => setState('failed');
    AppStore.dispatch(WishListActions.getWishList(undefined, undefined, undefined, onSuccess, onFailure));
  }, []);
  return { lists, load, state, hasFailed: !lists.length && (state === 'failed' || (state === 'loaded' && isMissing)) };
}
