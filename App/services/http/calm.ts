/** A screen that has its first answers asks for more after less than this time (ms). */
const PAUSE = 300;
/** Some screens are never done. */
const PATIENCE = 10_000;

let running = 0;
/** Each looks again whether it has waited long enough. */
const waiting = new Set<() => void>();

/** Counts a call as long as somebody waits for its answer. */
export async function awaited<T>(call: Promise<T>): Promise<T> {
  running += 1;
  try {
    return await call;
  } finally {
    running -= 1;
    for (const look of waiting) look();
  }
}

/** Ends when the screen in front has what it asked for. What only prepares later ones would stand in its way. */
export const whenCalm = () =>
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
      pause = setTimeout(() => (running ? undefined : end()), PAUSE);
    };
    waiting.add(look);
    look();
  });
