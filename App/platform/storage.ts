import AsyncStorage from '@react-native-async-storage/async-storage';
import { createMMKV } from 'react-native-mmkv';

export interface TextStore {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}

/** The device's asynchronous store, for the saved state and everything else that survives a restart. */
export const DeviceStore: TextStore = AsyncStorage;

export interface FastStore {
  getString(key: string): string | undefined;
  getNumber(key: string): number | undefined;
  set(key: string, value: string | number): void;
  delete(key: string): void;
  /** Tells of each change, until the function that it gives back is called. */
  onChange(listener: () => void): () => void;
}

/** The device's synchronous store, for values that are wanted while a screen is being drawn. */
export function openFastStore(id?: string): FastStore {
  const store = createMMKV(id ? { id } : undefined);
  return {
    getString: (key) => store.getString(key),
    getNumber: (key) => store.getNumber(key),
    set: (key, value) => store.set(key, value),
    delete: (key) => void store.remove(key),
    onChange(listener) {
      const subscription = store.addOnValueChangedListener(listener);
      return () => subscription.remove();
    },
  };
}
