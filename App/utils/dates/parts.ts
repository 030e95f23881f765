const HOUR = 3_600_000;
const MINUTE = 60_000;

/** Shifts a date so that its UTC parts are the local time, at this offset from UTC or in the device's time zone. */
export function wallClock(date: Date, offsetHours?: number) {
  const offset = offsetHours ? offsetHours * HOUR : -date.getTimezoneOffset() * MINUTE;
  return new Date(date.getTime() + offset);
}

/** The letters for day and hour, which differ between the two kinds of patterns. */
type Letters = readonly [day: 'd' | 'D', hour: 'h' | 'H'];

/** Fills in everything but the year: a single letter gives the plain number, repeated letters give two digits. */
export function formatDateParts(pattern: string, localDate: Date, [day, hour]: Letters) {
  const month = localDate.getUTCMonth() + 1;
  const parts: [letter: string, value: number][] = [
    ['M', month],
    [day, localDate.getUTCDate()],
    [hour, localDate.getUTCHours()],
    ['m', localDate.getUTCMinutes()],
    ['s', localDate.getUTCSeconds()],
    ['q', Math.ceil(month / 3)],
  ];
  const replacePart = (text: string, [letter, value]: (typeof parts)[number]) =>
    text.replace(new RegExp(`${letter}+`), (run) => String(value).padStart(run.length > 1 ? 2 : 1, '0'));
  return parts.reduce(replacePart, pattern).replace('S', String(localDate.getUTCMilliseconds()));
}
