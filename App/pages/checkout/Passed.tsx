import { useSyncExternalStore, type ReactNode } from 'react';
import { createLive } from '@/utils/createLive';

/** Which places of the page the shopper has scrolled past. */
export const createPassed = () => ({ address: createLive(false), offers: createLive(false) });

interface Props {
  passed: ReturnType<typeof createPassed>;
  place: keyof Props['passed'];
  children: (isPassed: boolean) => ReactNode;
}

/** What looks different beyond a place. It alone is drawn anew there: the page takes longer than a frame. */
export const Passed = ({ passed, place, children }: Props) =>
  children(useSyncExternalStore(passed[place].subscribe, passed[place].get));
