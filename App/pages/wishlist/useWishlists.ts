import { useCallback, useState } from 'react';
import { useSelector } from 'react-redux';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import WishListActions from '@/store/wishlist/slice';

/**
 * The member's wishlists (everyone has at least one), and whether there are none because loading has failed. Before the
 * state is `loaded`, the store may contain only some of them.
 */
export function useWishlists() {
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
