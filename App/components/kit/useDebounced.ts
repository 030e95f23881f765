import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { scheduleAfterTap } from '@/utils/lastTaps';

function createDelay<Value>(delay: number) {
  let cancelTimer = () => {};
  let pendingCall: (() => void) | undefined;
  const flush = () => {
    cancelTimer();
    const send = pendingCall;
    pendingCall = undefined;
    send?.();
  };
  const schedule = (value: Value, send: (value: Value) => void) => {
    cancelTimer();
    pendingCall = () => send(value);
    cancelTimer = scheduleAfterTap(flush, delay);
  };
  return { put: schedule, flush };
}

/** Debounces values by `delay` ms. A pending value is sent immediately when the shopper leaves the screen or the app. */
export function useDebounced<Value>(delay: number) {
  const [{ put, flush }] = useState(() => createDelay<Value>(delay));
  useFocusEffect(useCallback(() => flush, [flush]));
  return put;
}
