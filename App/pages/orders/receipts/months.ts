interface Year {
  year: number;
  /** From 1 on, the latest first. */
  months: readonly number[];
}

const down = (from: number, to: number) => Array.from({ length: from - to + 1 }, (_, at) => from - at);

/** The months to choose from, the latest year first: this year's, and as many of those before as `count` asks for. */
export function yearsWith(count: number, [thisYear, thisMonth]: readonly [year: number, month: number]): Year[] {
  const before = Math.max(0, count - thisMonth);
  const older = Array.from({ length: Math.ceil(before / 12) }, (_, at) => ({
    year: thisYear - at - 1,
    months: down(12, Math.max(1, 13 - (before - at * 12))),
  }));
  return [{ year: thisYear, months: down(thisMonth, 1) }, ...older];
}

/** The month to show of another year: the same one, or else the nearest that there is. */
export function monthIn(years: readonly Year[], year: number, month: number) {
  const months = years.find((one) => one.year === year)?.months ?? [];
  if (months.includes(month)) return month;
  return (year === years[0]?.year ? months[0] : months.at(-1)) ?? month;
}

/** Its first and last day, as "2024-02-01" and "2024-02-29". */
export function daysOf(year: number, month: number) {
  const start = `${year}-${String(month).padStart(2, '0')}`;
  return { startDate: `${start}-01`, endDate: `${start}-${new Date(Date.UTC(year, month, 0)).getUTCDate()}` };
}
