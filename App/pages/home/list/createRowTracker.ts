/** How long (ms) a row has to be in view to count as seen. */
const LONG_ENOUGH = 1000;

/** Tracks which rows the shopper has seen, and reports the latest one. Each row counts once. */
export function createRowTracker(tell: (row: number | undefined) => void) {
  const seen = new Set<number>();
  let since = new Map<number, number>();
  let timer: ReturnType<typeof setTimeout> | undefined;

  function check() {
    const now = Date.now();
    const unseen = [...since]
      .filter(([row]) => !seen.has(row))
      .map(([row, from]) => ({ row, due: from + LONG_ENOUGH }));
    const justSeen = unseen.filter(({ due }) => due <= now);
    for (const { row } of justSeen) seen.add(row);
    const latest = justSeen.at(-1);
    if (latest) tell(latest.row);
    const next = unseen.find(({ due }) => due > now);
    clearTimeout(timer);
    if (next) timer = setTimeout(check, next.due - now);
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
