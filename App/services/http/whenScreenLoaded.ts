/** Screens send their follow-up requests within this time (ms) after the first answers. */
const PAUSE = 300;
/** Timeout (ms), because some screens never stop sending requests. */
const TIMEOUT = 10_000;

const running = new Set<Promise<unknown>>();
/** Callbacks that restart the pause whenever a request ends. */
const waiting = new Set<() => void>();

/** Tracks a request until it ends, or until the timeout if it hangs. */
export async function trackRequest<T>(call: Promise<T>): Promise<T> {
  running.add(call);
  const end = () => {
    running.delete(call);
    for (const look of waiting) look();
  };
  const late = setTimeout(end, TIMEOUT);
  try {
    return await call;
  } finally {
    clearTimeout(late);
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
      waiting.delete(look);
      resolve();
    };
    const late = setTimeout(end, TIMEOUT);
    const look = () => {
      clearTimeout(pause);
      pause = setTimeout(() => (running.size ? undefined : end()), PAUSE);
    };
    waiting.add(look);
    look();
  });
