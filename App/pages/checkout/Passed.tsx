import { useSyncExternalStore, type ReactNode } from 'react';

type Place = 'address' | 'offers';

/** Which places of the page the shopper has scrolled past. */
export function createPassed() {
  const listeners = new Set<() => void>();
  const passed: Record<Place, boolean> = { address: false, offers: false };
  return {
    has: (place: Place) => passed[place],
    set(place: Place, isPassed: boolean) {
      if (passed[place] === isPassed) return;
      passed[place] = isPassed;
      listeners.forEach((listener) => listener());
    },
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

interface Props {
  passed: ReturnType<typeof createPassed>;
  place: Place;
  children: (isPassed: boolean) => ReactNode;
}

/** What looks different beyond a place. It alone is drawn anew there: the page takes longer than a frame. */
export const Passed = ({ passed, place, children }: Props) =>
  children(useSyncExternalStore(passed.subscribe, () => passed.has(place)));
