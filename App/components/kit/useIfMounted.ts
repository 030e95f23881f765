import { useEffect, useRef } from 'react';

/** Runs the next step after an answer, unless the page or sheet has closed, or `end` has announced that it is being left. */
export function useIfMounted() {
  const isThere = useRef(true);
  useEffect(() => {
    isThere.current = true;
    return () => {
      isThere.current = false;
    };
  }, []);
  const ifMounted =
    <Args extends unknown[]>(callback: (...args: Args) => void) =>
    (...args: Args) => {
      if (isThere.current) callback(...args);
    };
  return {
    ifMounted,
    isMounted: () => isThere.current,
    end: () => {
      isThere.current = false;
    },
  };
}
