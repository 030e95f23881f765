import { vi } from 'vitest';

// Node has no browser storage, so each test file gets storage in memory.
vi.mock('@/platform/storage', async () => {
  const { device, fast } = await import('./memory');
  return {
    DeviceStore: {
      getItem: async (key: string) => device.get(key) ?? null,
      setItem: async (key: string, value: string) => void device.set(key, value),
      removeItem: async (key: string) => void device.delete(key),
    },
    openFastStore: (id = '') => {
      const store = (fast[id] ??= new Map());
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
