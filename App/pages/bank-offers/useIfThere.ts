import { useEffect, useRef } from 'react';

/** For what follows an answer: nothing does once the page has gone, or once `end` has said that it is being left. */
export function useIfThere() {
  const isThere = useRef(true);
  useEffect(() => {
    isThere.current = true;
    return () => void (isThere.current = false);
  }, []);
  const ifThere =
    <Args extends unknown[]>(then: (...args: Args) => void) =>
    (...args: Args) => {
      if (isThere.current) then(...args);
    };
  return { ifThere, end: () => void (isThere.current = false) };
}
