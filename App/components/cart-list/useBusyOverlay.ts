import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { hideCartToast } from '@/components/cart/cartToast';
import { Loading } from '@/components/loading/Loading';
import type { RootState } from '@/store/reducers';

/** Whether changes to lines are still being sent. */
export const isCartChanging = ({ cart }: RootState) =>
  cart.batchingProduct || cart.updatingProduct || cart.batchingRemove;

/** Blocks touches on the cart while it changes, but not on anything that covers it. */
export function useBusyOverlay(isFront: boolean) {
  const isFocused = useIsFocused();
  const isBusy = useSelector(isCartChanging) && isFocused && isFront;
  useEffect(() => {
    if (!isBusy) return undefined;
    Loading.show(true, true);
    return Loading.hidden;
  }, [isBusy]);
  useEffect(() => (isFocused ? hideCartToast : undefined), [isFocused]);
}
