/** Returns undefined if the tab's storage is full or blocked, or if a test has no window. */
export function withTabStorage<T>(read: (store: Storage) => T) {
  try {
    return read(window.sessionStorage);
  } catch {
    return undefined;
  }
}
