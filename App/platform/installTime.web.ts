import { openFastStore } from './storage';

/** Browsers do not install the app, so the first visit counts. */
export async function getInstallTime() {
  const store = openFastStore('lmt');
  const known = store.getNumber('firstVisit');
  if (known) return known;
  const now = Date.now();
  store.set('firstVisit', now);
  return now;
}
