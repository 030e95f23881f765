/** Screens send their follow-up requests within this time (ms) after the first answers. */
const PAUSE = 300;
/** Timeout (ms), because some screens never stop sending requests. */
const TIMEOUT = 10_000;

const runningRequests = new Set<Promise<unknown>>();
/** Callbacks that restart the pause whenever a request ends. */
const pauseRestarters = new Set<() => void>();

/** Tracks a request until it ends, or until the timeout if it hangs. */
export async function trackRequest<T>(call: Promise<T>): Promise<T> {
  runningRequests.add(call);
  const end = () => {
    runningRequests.delete(call);
    for (const restartPause of pauseRestarters) restartPause();
  };
  const timeout = setTimeout(end, TIMEOUT);
  try {
    return await call;
  } finally {
    clearTimeout(timeout);
    end();
  }
}

/** Resolves once the focused screen's requests have finished, so that prefetching doesn't slow them down. */
export const whenScreenLoaded = () =>
  new Promise<void>((resolve) => {
    let pause: ReturnType<typeof setTimeout> | undefined;
    const end = () => {
      clearTimeout(pause);
      clearTimeout(late);
      pauseRestarters.delete(checkScreen);
      resolve();
    };
    const late = setTimeout(end, TIMEOUT);
    const checkScreen = () => {
      clearTimeout(pause);
      pause = setTimeout(() => (runningRequests.size ? undefined : end()), PAUSE);
    };
    pauseRestarters.add(checkScreen);
    checkScreen();
  });
