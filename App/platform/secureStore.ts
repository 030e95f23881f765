import { deleteItemAsync, getItemAsync, setItemAsync, WHEN_UNLOCKED_THIS_DEVICE_ONLY } from 'expo-secure-store';
import type { TextStore } from './storage';

/** What the phone's own vault keeps: credentials that outlive a login. They go into no backup. */
export const SecureStore: TextStore = {
  getItem: (key) => getItemAsync(key),
  setItem: (key, value) => setItemAsync(key, value, { keychainAccessible: WHEN_UNLOCKED_THIS_DEVICE_ONLY }),
  removeItem: (key) => deleteItemAsync(key),
};
