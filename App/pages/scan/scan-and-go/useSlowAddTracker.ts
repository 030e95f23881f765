import { useEffect, useState } from 'react';

/** Anything faster than this (ms) needs no loading indicator. */
const SLOW_AFTER = 600;
/** Timeout (ms), because some responses never arrive. */
const TIMEOUT = 15_000;

/** Tracks whether a page takes so long to add products that it needs a loading indicator. */
export function useSlowAddTracker() {
  const [isSlow, setSlow] = useState(false);
  const [tracker] = useState(() => {
    let timers: ReturnType<typeof setTimeout>[] = [];
    /**
     * The number of responses still expected. A page confirms each product with an answer, a new basket count, or both.
     */
    let pending = { answer: 0, count: 0 };
    /** Called when the wait ends: the page has added all products, or has taken too long. */
    let onFinished: (() => void) | undefined;
    const stop = () => {
      timers.forEach(clearTimeout);
      timers = [];
      setSlow(false);
    };
    const end = () => {
      stop();
      pending = { answer: 0, count: 0 };
      const then = onFinished;
      onFinished = undefined;
      then?.();
    };
    const start = (products: number) => {
      stop();
      pending = { answer: pending.answer + products, count: pending.count + products };
      timers = [setTimeout(() => setSlow(true), SLOW_AFTER), setTimeout(end, TIMEOUT)];
    };
    return {
      start,
      /** To be called for any other request to the page, so that its answer does not confirm a product. */
      expectAnswer: () => {
        pending.answer += 1;
      },
      end,
      /** Counts a response. The last one ends the wait. */
      handleResponse: (response: keyof typeof pending) => {
        pending[response] -= 1;
        if (pending[response] <= 0) end();
      },
      /** Ends the wait without calling the function that was passed to `runWhenAdded`. */
      cancel: () => {
        onFinished = undefined;
        end();
      },
      /** Calls a function when the wait ends, or at once if no products are pending. */
      runWhenAdded: (callback: () => void) => {
        if (timers.length) onFinished = callback;
        else callback();
      },
      isAwaited: () => onFinished !== undefined,
    };
  });
  useEffect(() => tracker.cancel, [tracker]);
  return { isSlow, ...tracker };
}
