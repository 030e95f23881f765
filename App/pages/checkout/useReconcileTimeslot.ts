import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { reconcileTimeslot } from '@/components/times/reconcileTimeslot';
import type { RootState } from '@/store/reducers';

/** Tells the shopper if the order's delivery time has changed. */
export function useReconcileTimeslot(isOff: boolean) {
  const isFocused = useIsFocused();
  const days = useSelector(({ cart }: RootState) => cart.timeslotList);
  useEffect(() => {
    if (!isOff && isFocused && days?.length) void reconcileTimeslot();
  }, [isOff, isFocused, days]);
}
