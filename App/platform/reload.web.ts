import type { acrossReload as native } from './reload';
import { withTab } from './tabStorage.web';

const isReload = () =>
  performance.getEntriesByType('navigation').some((entry) => 'type' in entry && entry.type !== 'navigate');

export const acrossReload: typeof native = {
  keep: (name, text) => withTab((store) => store.setItem(name, text)),
  recall: (name) => withTab((store) => (isReload() ? (store.getItem(name) ?? undefined) : undefined)),
};
