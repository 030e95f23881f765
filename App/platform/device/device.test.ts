import { expect, it, vi } from 'vitest';
import { storage } from '@/utils/storage';

it('keeps the device ID after a restart', async () => {
  const { getDeviceUuid } = await import('.');
  const id = getDeviceUuid();
  expect(id).toMatch(/^[0-9a-f-]{36}$/);
  expect(getDeviceUuid()).toBe(id);

  const next = { ...storage };
  vi.resetModules();
  vi.doMock('@/utils/storage', () => ({ storage: next }));
  expect((await import('.')).getDeviceUuid()).toBe(id);
});

it('keeps the device ID while the app runs, even if nothing can be stored', async () => {
  const fail = () => {
    throw new Error('QuotaExceededError');
  };
  vi.resetModules();
  vi.doMock('@/utils/storage', () => ({ storage: { getString: fail, set: fail } }));
  const { getDeviceUuid } = await import('.');
  expect(getDeviceUuid()).toMatch(/^[0-9a-f-]{36}$/);
  expect(getDeviceUuid()).toBe(getDeviceUuid());
});
