import { withTabStorage } from './tabStorage.web';

/** Runs `work` in only one browser tab at a time. */
export function withTabLock<Answer>(name: string, work: () => Promise<Answer>): Promise<Answer> {
  // Older browsers and insecure pages have no locks. Where storage is blocked, so are locks.
  const locks = withTabStorage(() => navigator.locks as LockManager | undefined);
  return locks ? locks.request(name, work) : work();
}
