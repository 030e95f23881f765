import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { reconcileTimeslot } from '@/components/times/reconcileTimeslot';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';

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
}
