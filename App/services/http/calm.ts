/** A screen that has its first answers asks for more after less than this time (ms). */
const PAUSE = 300;
/** Some screens are never done. */
const PATIENCE = 10_000;

let running = 0;
let isCalm = () => {};

/** Counts a call as long as somebody waits for its answer. */
export async function awaited<T>(call: Promise<T>): Promise<T> {
  running += 1;
  try {
    return await call;
  } finally {
    running -= 1;
    isCalm();
  }
}

/** Ends when the screen in front has what it asked for. What only prepares later ones would stand in its way. */
export const whenCalm = () =>
  new Promise<void>((resolve) => {
    let pause: ReturnType<typeof setTimeout> | undefined;
    const end = () => {
      clearTimeout(pause);
      clearTimeout(late);
      isCalm = () => {};
      resolve();
    };
    const late = setTimeout(end, PATIENCE);
    isCalm = () => {
      clearTimeout(pause);
      pause = setTimeout(() => (running ? undefined : end()), PAUSE);
    };
    isCalm();
  });
