import { useEffect, useState } from 'react';

function createDelay<Value>(delay: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let pendingCall: (() => void) | undefined;
  const flush = () => {
    clearTimeout(timer);
    const send = pendingCall;
    pendingCall = undefined;
    send?.();
  };
  const schedule = (value: Value, send: (value: Value) => void) => {
    clearTimeout(timer);
    pendingCall = () => send(value);
    timer = setTimeout(flush, delay);
  };
  return { put: schedule, flush };
}

/** Debounces values by `delay` ms. A pending value is sent immediately when the component is unmounted. */
export function useDebounced<Value>(delay: number) {
  const [{ put, flush }] = useState(() => createDelay<Value>(delay));
  useEffect(() => flush, [flush]);
  return put;
}
