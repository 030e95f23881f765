import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { reconcileTimeslot } from '@/components/times/reconcileTimeslot';
import AppStore from '@/store/AppStore';
import { useRetryKey } from '@/store/base/useRetryKey';
import CartActions from '@/store/cart/slice';
import { haveTimeslotsFailed } from '@/store/delivery/chosenTimeslot';
import type { RootState } from '@/store/reducers';
import { useNewDay } from '@/utils/resume/appState';

/** Loads the timeslots again after they were cleared, and tells the shopper if the order's delivery time has changed. */
export function useReconcileTimeslot(isOff: boolean) {
  const isFocused = useIsFocused();
  const days = useSelector(({ cart }: RootState) => cart.timeslotList);
  useEffect(() => {
    if (isOff || !isFocused) return;
    if (days?.length) void reconcileTimeslot();
    // Another page, such as the address book, may have changed the address, which clears the timeslots.
    else if (!days) AppStore.dispatch(CartActions.getTimeslotList());
  }, [isOff, isFocused, days]);
  // The timeslots of another day may be over.
  useNewDay(() => {
    if (isFocused) AppStore.dispatch(CartActions.setTimeslotList(null));
  });
  // Phones often have no connection for the first moments after a return, so lost timeslots are requested again.
  const retryKey = useRetryKey();
  useEffect(() => {
    if (haveTimeslotsFailed(AppStore.getState())) AppStore.dispatch(CartActions.setTimeslotList(null));
  }, [retryKey]);
}
