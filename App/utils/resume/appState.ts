import { useEffect, useRef } from 'react';
import { AppState, type AppStateStatus } from 'react-native';
import { formatFromNow } from '../dates/clock';

type Listener = (previous: AppStateStatus, next: AppStateStatus) => void;

/** Calls `listener` for each change of the app's state, with the previous and the new state. */
export function useAppStateListener(listener: Listener) {
  const latestListener = useRef(listener);
  useEffect(() => {
    latestListener.current = listener;
  });
  useEffect(() => {
    let previousState = AppState.currentState as AppStateStatus;
    const subscription = AppState.addEventListener('change', (next) => {
      latestListener.current(previousState, next);
      previousState = next;
    });
    return () => subscription.remove();
  }, []);
}

export const isAppResumeFromBackground = (previous: AppStateStatus, next: AppStateStatus) =>
  ['background', 'inactive'].includes(previous) && next === 'active';

/**
 * Calls `onNewDay` if the app was left on an earlier day, which can begin some hours after midnight. Phones keep it
 * running, with all its pages, for days.
 */
export function useNewDay(onNewDay: () => void, startHour = 0) {
  const leftOn = useRef<string>(undefined);
  useAppStateListener((_, next) => {
    const today = formatFromNow(-startHour, 'hour', 'YYYYMMDD');
    if (next !== 'active') leftOn.current = today;
    else if (leftOn.current && leftOn.current !== today) onNewDay();
  });
}
