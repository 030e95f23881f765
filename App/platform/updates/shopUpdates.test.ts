import { beforeEach, expect, it, vi } from 'vitest';
import { shopUpdates } from './shopUpdates.native.ts';
import { SyncStatus } from './update';

const { checking, upToDate, downloading, installed } = SyncStatus;

/** The mocked `expo-updates`: the phone's state, and the server's answers. */
const phone = vi.hoisted(() => ({
  isEnabled: true,
  isEmbeddedLaunch: false,
  manifest: { id: 'u1', metadata: {} },
  setExtraParamAsync: vi.fn<(name: string, value: string) => Promise<void>>(),
  checkForUpdateAsync: vi.fn<() => Promise<object>>(),
  fetchUpdateAsync: vi.fn<() => Promise<object>>(),
  reloadAsync: vi.fn<() => Promise<void>>(),
}));
vi.mock('expo-updates', () => phone);
vi.mock('../restart', () => ({ restartApp: vi.fn() }));

beforeEach(() => {
  vi.clearAllMocks();
  phone.isEnabled = true;
  phone.fetchUpdateAsync.mockResolvedValue({ isNew: true });
});

const sync = async () => {
  const statuses: SyncStatus[] = [];
  await shopUpdates.sync('key', (status) => statuses.push(status));
  return statuses;
};

it.each([
  [{ isAvailable: false }, undefined, [checking, upToDate]],
  [
    { isAvailable: true, manifest: { id: 'u2', metadata: { label: 'v7', mandatory: 'true' } } },
    { label: 'v7', isMandatory: true },
    [checking, downloading, installed],
  ],
  [
    { isAvailable: true, manifest: { id: 'u2', metadata: {} } },
    { label: 'u2', isMandatory: false },
    [checking, downloading, installed],
  ],
  [
    { isAvailable: false, isRollBackToEmbedded: true },
    { label: '', isMandatory: false },
    [checking, downloading, installed],
  ],
])('handles the answer %j', async (answer, update, statuses) => {
  phone.checkForUpdateAsync.mockResolvedValue(answer);
  expect([await shopUpdates.checkForUpdate('key'), await sync()]).toEqual([update, statuses]);
  expect(phone.setExtraParamAsync).toHaveBeenCalledWith('deployment-key', 'key');
});

it('never reports an update as installed if the phone has rejected it', async () => {
  phone.checkForUpdateAsync.mockResolvedValue({ isAvailable: true, manifest: { id: 'u2', metadata: {} } });
  phone.fetchUpdateAsync.mockRejectedValue(new Error('Signature is not valid'));
  const statuses: SyncStatus[] = [];
  await expect(shopUpdates.sync('key', (status) => statuses.push(status))).rejects.toThrow('Signature');
  expect(statuses).toEqual([checking, downloading]);
});

it('sends no request in a build without an update URL', async () => {
  phone.isEnabled = false;
  expect([shopUpdates.running(), await sync()]).toEqual([undefined, [checking, upToDate]]);
  expect(phone.checkForUpdateAsync).not.toHaveBeenCalled();
});
