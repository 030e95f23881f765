import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { useSelector } from 'react-redux';
import type { RouteParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import WishListActions, { INITIAL_STATE } from '@/store/wishlist/slice';
import { readSharedCart } from './readSharedCart';
import { MOST_SHOWN } from './shareToWishlist';

const { dispatch } = AppStore;
const PAGE = { page: 0, pageSize: MOST_SHOWN };
/** Until a wishlist has loaded, the store holds this array. An empty wishlist is a different one. */
const NOT_LOADED = INITIAL_STATE.shareWishList;

/**
 * A shared cart or wishlist, loaded whenever the screen gains focus: another one may have been opened in the meantime,
 * and the buttons must add what is shown.
 */
export function useSharedList({ id, shareType, value = id }: RouteParams['CartShare']) {
  const shareList = useSelector(({ cart }: RootState) => cart.shareList);
  const wishes = useSelector(({ wishList }: RootState) => wishList.shareWishList);
  const [wishFailure, setWishFailure] = useState('');
  const isWishlist = shareType === 'wishlist';

  const load = useCallback(() => {
    dispatch(CartActions.setShareList({}));
    dispatch(WishListActions.getShareWishListSuccess({ entries: NOT_LOADED }));
    setWishFailure('');
    if (isWishlist) dispatch(WishListActions.getShareWishList({ wishListId: value, ...PAGE }, setWishFailure));
    else dispatch(CartActions.getShareList(id));
  }, [id, value, isWishlist]);
  useFocusEffect(load);

  const { errorCode, rows } = readSharedCart(shareList);
  return {
    isWishlist,
    rows,
    wishes,
    hasWishes: wishes !== NOT_LOADED,
    errorCode: isWishlist ? wishFailure : errorCode,
    reload: load,
  };
}
