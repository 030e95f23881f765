import { useSyncExternalStore, type ReactNode } from 'react';
import { createObservable } from '@/utils/createObservable';

/** Which places of the page the shopper has scrolled past. */
export const createScrolledPast = () => ({ address: createObservable(false), offers: createObservable(false) });

interface Props {
  passed: ReturnType<typeof createScrolledPast>;
  place: keyof Props['passed'];
  children: (isPassed: boolean) => ReactNode;
}

/**
 * Content that changes once the page is scrolled past a place. Only this re-renders, because the whole page takes
 * longer than a frame.
 */
export const ScrolledPast = ({ passed, place, children }: Props) =>
  children(useSyncExternalStore(passed[place].subscribe, passed[place].get));
