import type { TextStore } from './storage';

/** Browsers have no secure storage, so nothing is kept. */
export const SecureStore: TextStore = {
  getItem: async () => null,
  setItem: async () => {
    throw new Error('A browser has no place for secrets');
  },
  removeItem: async () => {},
};
