import type { TextStore } from './storage';

/** A browser has no vault, so nothing is kept. */
export const SecureStore: TextStore = {
  getItem: async () => null,
  setItem: async () => {
    throw new Error('A browser has no place for secrets');
  },
  removeItem: async () => {},
};
