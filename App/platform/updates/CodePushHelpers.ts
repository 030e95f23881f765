import { DeviceEventEmitter } from 'react-native';
import { FeatureFlags } from '@/config/FeatureFlags';
import { storage } from '@/utils/storage';
import { appVersion } from '../build';
import { details } from '../device/details';
import { Crashlytics } from '../sdk/crashlytics';
import { buildNumber } from './buildNumber';
import { UpdateService } from './service';
import { SyncStatus } from './update';
import { markRestartByUpdate, unmarkRestart } from './updateRestart';

/** Emitted when an update is ready for the next start, with whether it is mandatory. */
export const CODE_PUSH_PACKAGE_UPDATED = 'CODE_PUSH_PACKAGE_UPDATED';
export const CODE_PUSH_LABEL_KEY = `CODE_PUSH_LABEL_${appVersion.replace('.', '_')}`;
export const CODE_PUSH_SYNC_STATUS = 'CODE_PUSH_SYNC_STATUS';
const CODEPUSH_VERSION = 'CODEPUSH_VERSION';
const CODE_PUSH_CHECK_TIME_KEY = 'CODE_PUSH_CHECK_TIME_KEY';

/** Minimum time (s) between two checks. */
const PAUSE = 120;

/** Huawei's app store requires all updates to go through it. */
export const isHuaweiDevice = () => details.manufacturer?.toLowerCase() === 'huawei';

/** The label of the newest update, which will run after the next start. */
let pendingLabel: string | undefined;

/** Ignores errors, because a failed update must not affect the shopper. */
async function quietly<T>(step: () => T | Promise<T>) {
  try {
    return await step();
  } catch {
    return undefined;
  }
}

const pauseCrashReports = (paused: boolean) => quietly(() => Crashlytics.setPaused(paused));

/** Drops updates that were made for an earlier build from the app store. */
function dropOldUpdates() {
  const builtFor = storage.getString(CODEPUSH_VERSION);
  if (!builtFor || builtFor === buildNumber) return;
  UpdateService.clear();
  storage.delete(CODE_PUSH_LABEL_KEY);
}

async function findUpdate(deploymentKey: string) {
  const label = UpdateService.running();
  if (label) storage.set(CODE_PUSH_LABEL_KEY, label);
  else storage.delete(CODE_PUSH_LABEL_KEY);
  const update = await UpdateService.checkForUpdate(deploymentKey);
  if (update) pendingLabel = update.label;
  return update;
}

function handleStatus(status: SyncStatus, { startedAt, isMandatory }: { startedAt: number; isMandatory: boolean }) {
  storage.set(CODE_PUSH_SYNC_STATUS, status);
  if (status === SyncStatus.checking) storage.set(CODE_PUSH_CHECK_TIME_KEY, startedAt);
  if (status === SyncStatus.downloading || status === SyncStatus.installing) void pauseCrashReports(true);
  if (status !== SyncStatus.installed) return;
  storage.set(CODEPUSH_VERSION, buildNumber);
  DeviceEventEmitter.emit(CODE_PUSH_PACKAGE_UPDATED, isMandatory);
}

async function checkForUpdate() {
  const deploymentKey = FeatureFlags.getCodePushAOSKey();
  if (!deploymentKey || isHuaweiDevice()) return;
  await pauseCrashReports(false);
  const startedAt = Date.now() / 1000;
  const last = storage.getNumber(CODE_PUSH_CHECK_TIME_KEY) ?? 0;
  // If the device's clock was set back, the last check seems to be yet to come.
  if (last > 0 && Math.abs(startedAt - last) < PAUSE) return;
  await quietly(dropOldUpdates);
  const update = await quietly(() => findUpdate(deploymentKey));
  await quietly(async () => {
    storage.set(CODE_PUSH_SYNC_STATUS, -1);
    const run = { startedAt, isMandatory: update?.isMandatory === true };
    await UpdateService.sync(deploymentKey, (status) => handleStatus(status, run));
  });
}

let runningCheck: Promise<void> | undefined;

/** Checks for an update, unless the last check was recent, and prepares it for the next start. */
export const CodePushSync = () => (runningCheck ??= checkForUpdate().finally(() => (runningCheck = undefined)));

/** Restarts the app with the update that is ready. */
export async function CodePushRestart() {
  await quietly(() => pendingLabel && storage.set(CODE_PUSH_LABEL_KEY, pendingLabel));
  await quietly(markRestartByUpdate);
  try {
    await UpdateService.restart();
  } catch (error) {
    // Otherwise, the next start would count as a restart, and keep members logged in who didn't want that.
    await quietly(unmarkRestart);
    throw error;
  }
}
