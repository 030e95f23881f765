import type { acrossReload as native } from './reload';

const isReload = () =>
  performance.getEntriesByType('navigation').some((entry) => 'type' in entry && entry.type !== 'navigate');

/** Nothing where the tab can keep nothing: its store is full or switched off, or what runs is a test without a window. */
function quietly<T>(read: () => T) {
  try {
    return read();
  } catch {
    return undefined;
  }
}

export const acrossReload: typeof native = {
  keep: (name, text) => quietly(() => sessionStorage.setItem(name, text)),
  recall: (name) => quietly(() => (isReload() ? (sessionStorage.getItem(name) ?? undefined) : undefined)),
};
