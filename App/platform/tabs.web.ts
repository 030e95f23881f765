/** Does something that no other tab of the browser may do at the same time. */
export function inOneTab<Answer>(name: string, work: () => Promise<Answer>): Promise<Answer> {
  // Older browsers, and pages that came without encryption, have no locks.
  const locks = (globalThis.navigator as { locks?: LockManager } | undefined)?.locks;
  return locks ? locks.request(name, work) : work();
}
