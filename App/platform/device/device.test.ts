import { expect, it, vi } from 'vitest';
import { storage } from '@/utils/storage';

it('names an installation once and for all', async () => {
  const { getDeviceUuid } = await import('.');
  const id = getDeviceUuid();
  expect(id).toMatch(/^[0-9a-f-]{36}$/);
  expect(getDeviceUuid()).toBe(id);

  const next = { ...storage };
  vi.resetModules();
  vi.doMock('@/utils/storage', () => ({ storage: next }));
  expect((await import('.')).getDeviceUuid()).toBe(id);
});

it('names one that can keep nothing, for as long as the app runs', async () => {
  const fail = () => {
    throw new Error('QuotaExceededError');
  };
  vi.resetModules();
  vi.doMock('@/utils/storage', () => ({ storage: { getString: fail, set: fail } }));
  const { getDeviceUuid } = await import('.');
  expect(getDeviceUuid()).toMatch(/^[0-9a-f-]{36}$/);
  expect(getDeviceUuid()).toBe(getDeviceUuid());
});
