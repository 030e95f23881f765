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
  const [pull] = useState(() => createPullGesture(show));
  const touches = usePullTouches(pull);
  const wasLoading = useRef(false);
  useEffect(() => pull.configure({ onRefresh, homeHeaderHeight, configKey: 'home' }));
  useEffect(() => pull.stop, [pull]);
  useEffect(() => {
    if (wasLoading.current && !isLoading) pull.loaded();
    wasLoading.current = isLoading;
  }, [pull, isLoading]);
  return { pull, touches, isPulled: phase === 'pulling' || phase === 'refreshing' };
}
