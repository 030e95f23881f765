import { storage } from '@/utils/storage';
import settings from '../../../settings.json';
import { appVersion, sandboxOrigins } from '../build';
import { recorder } from '../recorder';
import { restartApp } from '../restart';
import { isSignatureValid } from './signature';
import { SyncStatus, type Update, type UpdateSource } from './update';

interface Offer extends Update {
  /** The URL of its code, and its signature. */
  address: string;
  signature: string;
}

const server = () => `${sandboxOrigins().app}/updates`;

const LABEL = 'UPDATE_LABEL';
/** The label of the update that is running. */
let running = storage.getString(LABEL) || undefined;

async function answerTo(address: string) {
  const response = await fetch(address, { cache: 'no-store' });
  if (!response.ok) throw new Error(`Update server: ${response.status}`);
  return response;
}

async function checkForUpdate(deploymentKey: string): Promise<Offer | undefined> {
  const query = new URLSearchParams({ key: deploymentKey, version: appVersion, label: storage.getString(LABEL) ?? '' });
  const response = await answerTo(`${server()}?${query}`);
  return response.status === 204 ? undefined : ((await response.json()) as Offer);
}

/** Only simulates updates: the downloaded code is checked and then discarded. */
export const sandboxUpdates: UpdateSource = {
  running: () => running,
  checkForUpdate,
  async sync(deploymentKey, tell) {
    tell(SyncStatus.checking);
    const update = await checkForUpdate(deploymentKey);
    if (!update) return tell(SyncStatus.upToDate);
    tell(SyncStatus.downloading);
    const code = new Uint8Array(await (await answerTo(new URL(update.address, server()).href)).arrayBuffer());
    if (!isSignatureValid(code, update.signature, settings.updateKey)) return tell(SyncStatus.refused);
    tell(SyncStatus.installing);
    recorder.record('Updates', 'install', update.label, `${code.length} bytes`);
    storage.set(LABEL, update.label);
    return tell(SyncStatus.installed);
  },
  clear() {
    running = undefined;
    storage.delete(LABEL);
  },
  restart: restartApp,
};
