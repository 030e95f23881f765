/** A screen that has its first answers asks for more after less than this time (ms). */
const PAUSE = 300;
/** Some screens never stop asking. */
const PATIENCE = 10_000;

const running = new Set<Promise<unknown>>();
/** Each checks again whether it has waited long enough. */
const waiting = new Set<() => void>();

/** Counts a call for as long as somebody waits for its answer. A hanging call counts only for a while. */
export async function awaited<T>(call: Promise<T>): Promise<T> {
  running.add(call);
  const end = () => {
    running.delete(call);
    for (const look of waiting) look();
  };
  const late = setTimeout(end, PATIENCE);
  try {
    return await call;
  } finally {
    clearTimeout(late);
    end();
  }
}

/** Ends when the screen in front has what it asked for. What only prepares later ones would be in its way. */
export const whenScreenLoaded = () =>
  new Promise<void>((resolve) => {
    let pause: ReturnType<typeof setTimeout> | undefined;
    const end = () => {
      clearTimeout(pause);
      clearTimeout(late);
      waiting.delete(look);
      resolve();
    };
    const late = setTimeout(end, PATIENCE);
    const look = () => {
      clearTimeout(pause);
      pause = setTimeout(() => (running.size ? undefined : end()), PAUSE);
    };
    waiting.add(look);
    look();
  });
