import { useEffect, useRef } from 'react';
import { AppState, type AppStateStatus } from 'react-native';

type Listener = (previous: AppStateStatus, next: AppStateStatus) => void;

/** Calls `listener` for each change of the app's state, with the previous and the new state. */
export function useAppStateListener(listener: Listener) {
  const latest = useRef(listener);
  useEffect(() => {
    latest.current = listener;
  });
  useEffect(() => {
    let previous = AppState.currentState as AppStateStatus;
    const subscription = AppState.addEventListener('change', (next) => {
      latest.current(previous, next);
      previous = next;
    });
    return () => subscription.remove();
  }, []);
}

export const isAppResumeFromBackground = (previous: AppStateStatus, next: AppStateStatus) =>
  ['background', 'inactive'].includes(previous) && next === 'active';
