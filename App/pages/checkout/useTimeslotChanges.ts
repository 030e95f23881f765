import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { checkTimes } from '@/components/times/checkTimes';
import type { RootState } from '@/store/reducers';

/** Says when the time that the shopper knows is no longer the one that the order will have. */
export function useTimeslotChanges(isOff: boolean) {
  const isFocused = useIsFocused();
  const days = useSelector(({ cart }: RootState) => cart.timeslotList);
  useEffect(() => {
    if (!isOff && isFocused && days?.length) void checkTimes();
  }, [isOff, isFocused, days]);
}
