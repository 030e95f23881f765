/*
 * Turns React Native's `AppState` events into callbacks and a count of the seconds since the app
 * last became active. Nothing is observed until `start`, which subscribes at most once until
 * `dispose` removes the subscription.
 */
import { AppState } from 'react-native';

/** Tracks whether the app is in the foreground or background. */
export function createAppLifecycle({
  onForeground,
  onBackground,
}: Record<'onForeground' | 'onBackground', () => void>) {
  let previousState = AppState.currentState;
  let resumedAt: number | undefined;
  let subscription: ReturnType<typeof AppState.addEventListener> | undefined;

  return {
    start() {
      if (subscription) return;
      // An app that is already active gets no change event, so the count begins here.
      if (previousState === 'active') resumedAt = Date.now();
      subscription = AppState.addEventListener('change', (state) => {
        // Other states are remembered too: active, inactive, active calls `onForeground` again and
        // restarts the count.
        const hasChanged = state !== previousState;
        previousState = state;
        if (hasChanged && state === 'active') {
          resumedAt = Date.now();
          onForeground();
        } else if (hasChanged && state === 'background') onBackground();
      });
    },
    // The result stays at 0 if the device's clock is set back.
    secondsSinceResume: () =>
      resumedAt === undefined ? undefined : Math.max(0, Math.floor((Date.now() - resumedAt) / 1000)),
    dispose() {
      subscription?.remove();
      subscription = undefined;
    },
  };
}
export type AppLifecycle = ReturnType<typeof createAppLifecycle>;
