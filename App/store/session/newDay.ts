import { fork, put } from 'typed-redux-saga';
import { getNow } from '@/utils/dates/DateUtils';
import { ignoringErrors } from '../base/ignoringErrors';
import { getErrorMessageList } from '../base/messageSagas';
import BaseActions from '../base/slice';
import { loadBanners } from '../home/bannerSagas';
import { loadPage } from '../home/pageSagas';
import { loadStaticContent } from '../home/textSagas';
import { loadTranslations } from './languageSagas';

/** The day on which the data below was loaded. The start loads it first. */
let loadedOn = getNow('YYYYMMDD');

/**
 * Loads again, on the first return on another day, what the start loads only once but the shop's staff change. Phones
 * keep the app running for days.
 */
export const renewDaily = ignoringErrors(function* () {
  const today = getNow('YYYYMMDD');
  // These texts include payment pages, which banks change. If they fail to load, the next return tries again.
  if (today === loadedOn || !(yield* getErrorMessageList())) return;
  loadedOn = today;
  yield* fork(loadPage, 'categoryHome');
  // Delivery fees are among the translations, and how many days a delivery takes among the parameters.
  yield* put(BaseActions.getConfigParam());
  yield* fork(ignoringErrors(loadTranslations));
  yield* fork(ignoringErrors(loadStaticContent));
  yield* fork(ignoringErrors(loadBanners));
});
