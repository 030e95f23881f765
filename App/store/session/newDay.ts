import { getNow } from '@/utils/dates/DateUtils';
import { ignoringErrors } from '../base/ignoringErrors';
import { getErrorMessageList } from '../base/messageSagas';

/** The day on which the shop's texts were loaded. The start loads them first. */
let loadedOn = getNow('YYYYMMDD');

/**
 * Loads again, on the first return on another day, what the start loads only once but the shop's staff change. Phones
 * keep the app running for days.
 */
export const renewDaily = ignoringErrors(function* () {
  const today = getNow('YYYYMMDD');
  // These texts include payment pages, which banks change. If they fail to load, the next return tries again.
  if (today !== loadedOn && (yield* getErrorMessageList())) loadedOn = today;
});
