import type { acrossReload as native } from './reload';

// Tests of what is not drawn have no window.
const hasTab = () => typeof window !== 'undefined';
const isReload = () =>
  performance.getEntriesByType('navigation').some((entry) => 'type' in entry && entry.type !== 'navigate');

export const acrossReload: typeof native = {
  keep(name, text) {
    if (hasTab()) sessionStorage.setItem(name, text);
  },
  recall: (name) => (hasTab() && isReload() ? (sessionStorage.getItem(name) ?? undefined) : undefined),
};
