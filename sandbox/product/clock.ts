export const HOUR = 3_600_000;
export const DAY = 24 * HOUR;
const AHEAD = 8 * HOUR;

/** Midnight in Hong Kong, so many days from today. */
export const midnight = (days: number) => (Math.floor((Date.now() + AHEAD) / DAY) + days) * DAY - AHEAD;

/** The instant as the platform writes it: local time with its offset. */
export const localTime = (time: number) => new Date(time + AHEAD).toISOString().replace(/\.\d+Z$/, '+08:00');
