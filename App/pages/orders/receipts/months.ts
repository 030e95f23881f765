interface Year {
  year: number;
  /** Numbers from 1 to 12, the latest first. */
  months: readonly number[];
}

const down = (from: number, to: number) => Array.from({ length: from - to + 1 }, (_, at) => from - at);

/** The last `count` months, but at least all of this year's, by year with the latest first. */
export function recentMonthsByYear(
  count: number,
  [thisYear, thisMonth]: readonly [year: number, month: number],
): Year[] {
  const before = Math.max(0, count - thisMonth);
  const older = Array.from({ length: Math.ceil(before / 12) }, (_, at) => ({
    year: thisYear - at - 1,
    months: down(12, Math.max(1, 13 - (before - at * 12))),
  }));
  return [{ year: thisYear, months: down(thisMonth, 1) }, ...older];
}

/** The month to select when the year changes: the same one, or else the nearest that is offered. */
export function closestMonth(years: readonly Year[], year: number, month: number) {
  const months = years.find((one) => one.year === year)?.months ?? [];
  if (months.includes(month)) return month;
  return (year === years[0]?.year ? months[0] : months.at(-1)) ?? month;
}

/** Its first and last day, as "2024-02-01" and "2024-02-29". */
export function monthDateRange(year: number, month: number) {
  const start = `${year}-${String(month).padStart(2, '0')}`;
  return { startDate: `${start}-01`, endDate: `${start}-${new Date(Date.UTC(year, month, 0)).getUTCDate()}` };
}
