interface Year {
  year: number;
  /** Numbers from 1 to 12, the latest first. */
  months: readonly number[];
}

const descendingRange = (from: number, to: number) => Array.from({ length: from - to + 1 }, (_, index) => from - index);

/** The last `count` months, but at least all of this year's, by year with the latest first. */
export function recentMonthsByYear(
  count: number,
  [thisYear, thisMonth]: readonly [year: number, month: number],
): Year[] {
  const monthsBefore = Math.max(0, count - thisMonth);
  const older = Array.from({ length: Math.ceil(monthsBefore / 12) }, (_, index) => ({
    year: thisYear - index - 1,
    months: descendingRange(12, Math.max(1, 13 - (monthsBefore - index * 12))),
  }));
  return [{ year: thisYear, months: descendingRange(thisMonth, 1) }, ...older];
}

/** The month to select when the year changes: the same one, or else the nearest that is offered. */
export function closestMonth(years: readonly Year[], year: number, month: number) {
  const months = years.find((entry) => entry.year === year)?.months ?? [];
  if (months.includes(month)) return month;
  return (year === years[0]?.year ? months[0] : months.at(-1)) ?? month;
}

/** Its first and last day, as "2024-02-01" and "2024-02-29". */
export function monthDateRange(year: number, month: number) {
  const start = `${year}-${String(month).padStart(2, '0')}`;
  return { startDate: `${start}-01`, endDate: `${start}-${new Date(Date.UTC(year, month, 0)).getUTCDate()}` };
}
