import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { Loading } from '@/components/loading/Loading';
import type { RootState } from '@/store/reducers';
import { hideCartToast } from './cartToast';

/** Changes of the lines that are on their way to the shop. */
export const isChanging = ({ cart }: RootState) => cart.batchingProduct || cart.updatingProduct || cart.batchingRemove;

/** Keeps touches from the cart while it changes. Other screens have overlays of their own. */
export function useBusyOverlay() {
  const isFocused = useIsFocused();
  const isBusy = useSelector(isChanging) && isFocused;
  useEffect(() => {
    if (!isBusy) return undefined;
    Loading.show(true, true);
    return Loading.hidden;
  }, [isBusy]);
  useEffect(() => (isFocused ? hideCartToast : undefined), [isFocused]);
}
