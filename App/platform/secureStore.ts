import { deleteItemAsync, getItemAsync, setItemAsync, WHEN_UNLOCKED_THIS_DEVICE_ONLY } from 'expo-secure-store';
import type { TextStore } from './storage';

/** The phone's secure storage, for credentials that outlive a login. They are excluded from backups. */
export const SecureStore: TextStore = {
  getItem: (key) => getItemAsync(key),
  setItem: (key, value) => setItemAsync(key, value, { keychainAccessible: WHEN_UNLOCKED_THIS_DEVICE_ONLY }),
  removeItem: (key) => deleteItemAsync(key),
};
