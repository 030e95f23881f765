import { withTabStorage } from './tabStorage.web';

/** Time limit (ms) for the other tab: a phone may have suspended it in the middle of its work. */
const TIMEOUT = 120_000;

/** Runs `work` in only one browser tab at a time. */
export function withTabLock<Answer>(name: string, work: () => Promise<Answer>): Promise<Answer> {
  // Older browsers and insecure pages have no locks. Where storage is blocked, so are locks.
  const locks = withTabStorage(() => navigator.locks as LockManager | undefined);
  if (!locks) return work();
  const waiting = new AbortController();
  setTimeout(() => waiting.abort(), TIMEOUT);
  return locks.request(name, { signal: waiting.signal }, work);
}
