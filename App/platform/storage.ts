import AsyncStorage from '@react-native-async-storage/async-storage';
import { createMMKV } from 'react-native-mmkv';

export interface TextStore {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}

/**
 * Browsers can be set to store nothing, and Android can never read a row above 2 MB. Other errors are temporary, and the
 * data that could not be read is still there.
 */
const withoutStore = (error: unknown) => {
  if (error instanceof Error && (error.name === 'SecurityError' || /row too big|read row/i.test(error.message)))
    return null;
  throw error;
};
const read = (key: string) => AsyncStorage.getItem(key).catch(withoutStore);

/**
 * Values that could not be saved, each with the old value that is still stored (`instead`), if it can be read. If that
 * changes, another tab has saved newer data.
 */
const unsaved = new Map<string, { value: string; instead?: string | null }>();

/**
 * The device's asynchronous storage, for the saved state and everything else that survives a restart. If it is full or
 * blocked, values are kept in memory instead, so that a storage problem never prevents shopping.
 */
export const DeviceStore: TextStore = {
  async getItem(key) {
    const own = unsaved.get(key);
    if (own && own.instead === undefined) return own.value;
    const text = await read(key);
    return own?.instead === text ? own.value : text;
  },
  async setItem(key, value) {
    try {
      await AsyncStorage.setItem(key, value);
      unsaved.delete(key);
    } catch {
      unsaved.set(key, { value, instead: await read(key).catch(() => undefined) });
    }
  },
  async removeItem(key) {
    unsaved.delete(key);
    await AsyncStorage.removeItem(key).catch(withoutStore);
  },
};

export interface FastStore {
  getString(key: string): string | undefined;
  getNumber(key: string): number | undefined;
  set(key: string, value: string | number): void;
  delete(key: string): void;
  /** Calls the listener on each change. Returns a function that stops this. */
  onChange(listener: () => void): () => void;
}

/** The device's synchronous storage, for values that are needed during rendering. It also falls back to memory. */
export function openFastStore(id?: string): FastStore {
  const store = createMMKV(id ? { id } : undefined);
  const unsaved = new Map<string, string | number>();
  return {
    getString: (key) => unsaved.get(key)?.toString() ?? store.getString(key),
    getNumber: (key) => (unsaved.has(key) ? Number(unsaved.get(key)) : store.getNumber(key)),
    set(key, value) {
      unsaved.delete(key);
      try {
        store.set(key, value);
      } catch {
        unsaved.set(key, value);
      }
    },
    delete(key) {
      unsaved.delete(key);
      store.remove(key);
    },
    onChange(listener) {
      const subscription = store.addOnValueChangedListener(listener);
      return () => subscription.remove();
    },
  };
}
