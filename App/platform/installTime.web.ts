import { openFastStore } from './storage';

/** A browser installs nothing: the first visit counts. */
export async function getInstallTime() {
  const store = openFastStore('lmt');
  const known = store.getNumber('firstVisit');
  if (known) return known;
  const now = Date.now();
  store.set('firstVisit', now);
  return now;
}
