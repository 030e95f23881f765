import { vi } from 'vitest';

// Newer versions of Node have one, and its locks. Each test file decides what the browser offers.
Reflect.deleteProperty(globalThis, 'navigator');

// Node has no browser storage, so each test file gets storage in memory.
vi.mock('@/platform/storage', async () => {
  const { deviceStorage, fastStores } = await import('./memory');
  return {
    DeviceStore: {
      getItem: async (key: string) => deviceStorage.get(key) ?? null,
      setItem: async (key: string, value: string) => void deviceStorage.set(key, value),
      removeItem: async (key: string) => void deviceStorage.delete(key),
    },
    openFastStore: (id = '') => {
      const store = (fastStores[id] ??= new Map());
      return {
        getString: (key: string) => store.get(key),
        getNumber: (key: string) => store.get(key),
        set: (key: string, value: string | number) => void store.set(key, value),
        delete: (key: string) => void store.delete(key),
        onChange: () => () => {},
      };
    },
  };
});

vi.mock('@/platform/network', () => ({
  getNetwork: async () => ({ type: 'wifi', isConnected: true }),
  onNetworkChange: () => () => {},
}));
