import { AppState } from 'react-native';
import { otherTabs } from '@/platform/otherTabs';
import { storage } from '@/utils/storage';

/**
 * Exists while the app is in the foreground. If it is still there at the next start, the app ended while it was in use.
 */
const ACTIVE_SINCE_KEY = 'inFrontSince';

interface Options {
  reportAppExit: (exit: { reason: string; importance: string }) => void;
  getLastExitTs: () => Promise<number>;
  setLastExitTs: (time: number) => void;
}

/**
 * Reports that the app ended while it was in use, by a crash or by the system. It does nothing in browsers, whose tabs
 * share the storage: each would mistake another's marker for a crash.
 */
export function createNativeMetrics({ reportAppExit, getLastExitTs, setLastExitTs }: Options) {
  let subscription: ReturnType<typeof AppState.addEventListener> | undefined;
  const saveActiveTime = (state?: string | null) =>
    state === 'active' ? storage.set(ACTIVE_SINCE_KEY, Date.now()) : storage.delete(ACTIVE_SINCE_KEY);

  return {
    async start() {
      if (otherTabs.exist) return;
      const leftOver = storage.getNumber(ACTIVE_SINCE_KEY);
      saveActiveTime(AppState.currentState);
      subscription = AppState.addEventListener('change', saveActiveTime);
      if (!leftOver || leftOver <= (await getLastExitTs())) return;
      setLastExitTs(leftOver);
      reportAppExit({ reason: 'ended_in_use', importance: 'foreground' });
    },
    dispose: () => subscription?.remove(),
  };
}
export type NativeMetrics = ReturnType<typeof createNativeMetrics>;
