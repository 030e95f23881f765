import { restartApp } from '../restart';
import { SyncStatus, type UpdateSource } from './update';

/** A browser always loads the newest code. */
export const shopUpdates: UpdateSource = {
  running: () => undefined,
  checkForUpdate: async () => undefined,
  sync: async (_, onStatus) => onStatus(SyncStatus.upToDate),
  clear() {},
  restart: restartApp,
};
