/** How long (ms) a row has to be in view to count as seen. */
const MIN_VISIBLE_TIME = 1000;

/** Tracks which rows the shopper has seen, and reports the latest one. Each row counts once. */
export function createRowTracker(report: (row: number | undefined) => void) {
  const reportedRows = new Set<number>();
  let visibleSince = new Map<number, number>();
  let timer: ReturnType<typeof setTimeout> | undefined;

  function checkRows() {
    const now = Date.now();
    const unseen = [...visibleSince]
      .filter(([row]) => !reportedRows.has(row))
      .map(([row, from]) => ({ row, due: from + MIN_VISIBLE_TIME }));
    const justSeen = unseen.filter(({ due }) => due <= now);
    for (const { row } of justSeen) reportedRows.add(row);
    const latest = justSeen.at(-1);
    if (latest) report(latest.row);
    const next = unseen.find(({ due }) => due > now);
    clearTimeout(timer);
    if (next) timer = setTimeout(checkRows, next.due - now);
  }

  return {
    /** Call this with the rows in view whenever they change. */
    update: (rows: readonly number[]) => {
      const now = Date.now();
      visibleSince = new Map(rows.map((row) => [row, visibleSince.get(row) ?? now]));
      checkRows();
    },
    reset: () => {
      clearTimeout(timer);
      visibleSince.clear();
      reportedRows.clear();
      report(undefined);
    },
  };
}
