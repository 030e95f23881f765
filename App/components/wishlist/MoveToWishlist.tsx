import { useRef } from 'react';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { alertError } from '@/components/popup/alerts';
import { closeSheet } from '@/components/sheet/BriefSheet';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import AppStore from '@/store/AppStore';
import WishListActions from '@/store/wishlist/slice';
import { ListChooser } from './ListChooser';

interface Props {
  productCode: string;
  /** The list that the product is on. */
  wishlistCode: string;
  /** Gets the name of the other list, unless nothing was moved. */
  close: (name?: string) => void;
}

/** Moves a product from one of the member's lists to another. */
export function MoveToWishlist({ productCode, wishlistCode, close }: Props) {
  const isMoving = useRef(false);
  const target = useRef<string>(undefined);
  const move = async (code: string) => {
    if (isMoving.current || code === wishlistCode) return;
    isMoving.current = true;
    try {
      await WishlistApi.moveToWishlist(wishlistCode, code, productCode, true);
      target.current = AppStore.getState().wishList.wishList.find((list) => list.code === code)?.name;
      AppStore.dispatch(WishListActions.getWishList());
      UxcamEvents.moveWishlistEvent();
      closeSheet();
    } catch (error) {
      const error_code = getHybrisErrorCode(error as ApiError);
      alertError({ content: mapHybrisErrorCodeToMessage(error_code), error_code });
    }
    isMoving.current = false;
  };
  return <ListChooser onChoose={move} onClosed={() => close(target.current)} />;
}
