/** Nothing where the tab can keep nothing: its store is full or switched off, or what runs is a test without a window. */
export function withTab<T>(read: (store: Storage) => T) {
  try {
    return read(window.sessionStorage);
  } catch {
    return undefined;
  }
}
