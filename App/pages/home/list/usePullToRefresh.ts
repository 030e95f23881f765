/*
 * Connects a pull gesture, created once per page, to React: touches feed it, it reports its phase
 * back as state, and the end of loading is passed on to it.
 */
import { useEffect, useRef, useState } from 'react';
import { createPullGesture, type PullPhase } from '@/components/kit/createPullGesture';
import { usePullTouches } from '@/components/kit/pullTouches';

interface Settings {
  /** Must become false again, even after a failure. */
  isLoading: boolean;
  onRefresh: () => void;
  homeHeaderHeight: number;
}

/** Pull-to-refresh for the page. */
export function usePullToRefresh({ isLoading, onRefresh, homeHeaderHeight }: Settings) {
  const [phase, show] = useState<PullPhase>('init');
  const [pullGesture] = useState(() => createPullGesture(show));
  const touchHandlers = usePullTouches(pullGesture);
  const wasLoading = useRef(false);
  // Has no dependency list, so the long-lived gesture gets the current callback and height after
  // each render.
  useEffect(() => pullGesture.configure({ onRefresh, homeHeaderHeight, configKey: 'home' }));
  useEffect(() => pullGesture.stop, [pullGesture]);
  useEffect(() => {
    // Only a change from loading to not loading counts, so an idle first render reports nothing.
    if (wasLoading.current && !isLoading) pullGesture.loaded();
    wasLoading.current = isLoading;
  }, [pullGesture, isLoading]);
  return { pull: pullGesture, touches: touchHandlers, isPulled: phase === 'pulling' || phase === 'refreshing' };
}
