/** How long (ms) a row has to be in view to count as seen. */
const LONG_ENOUGH = 1000;

/** Tracks which rows the shopper has seen, and reports the latest one. Each row counts once. */
export function createRowTracker(tell: (row: number | undefined) => void) {
  const seen = new Set<number>();
  let since = new Map<number, number>();
  let timer: ReturnType<typeof setTimeout> | undefined;

  function check() {
    const now = Date.now();
    const rest = [...since].filter(([row]) => !seen.has(row));
    const due = rest.filter(([, from]) => now - from >= LONG_ENOUGH);
    for (const [row] of due) seen.add(row);
    if (due.length) tell(due.at(-1)?.[0]);
    const next = rest.find((entry) => !due.includes(entry));
    clearTimeout(timer);
    timer = next && setTimeout(check, next[1] + LONG_ENOUGH - now);
  }

  return {
    /** Call this with the rows in view whenever they change. */
    update: (rows: readonly number[]) => {
      const now = Date.now();
      since = new Map(rows.map((row) => [row, since.get(row) ?? now]));
      check();
    },
    forget: () => {
      clearTimeout(timer);
      since.clear();
      seen.clear();
      tell(undefined);
    },
  };
}
