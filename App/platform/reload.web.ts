import type { reloadProofStorage as native } from './reload';
import { withTabStorage } from './tabStorage.web';

const isReload = () =>
  performance.getEntriesByType('navigation').some((entry) => 'type' in entry && entry.type !== 'navigate');

export const reloadProofStorage: typeof native = {
  keep: (name, text) => withTabStorage((store) => store.setItem(name, text)),
  recall: (name) => withTabStorage((store) => (isReload() ? (store.getItem(name) ?? undefined) : undefined)),
};
