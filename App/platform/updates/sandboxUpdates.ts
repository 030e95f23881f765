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

const serverUrl = () => `${sandboxOrigins().app}/updates`;

const LABEL_KEY = 'UPDATE_LABEL';
/** The label of the update that is running. */
let runningLabel = storage.getString(LABEL_KEY) || undefined;

async function fetchFromServer(address: string) {
  const response = await fetch(address, { cache: 'no-store' });
  if (!response.ok) throw new Error(`Update server: ${response.status}`);
  return response;
}

async function checkForUpdate(deploymentKey: string): Promise<Offer | undefined> {
  const query = new URLSearchParams({
    key: deploymentKey,
    version: appVersion,
    label: storage.getString(LABEL_KEY) ?? '',
  });
  const response = await fetchFromServer(`${serverUrl()}?${query}`);
  return response.status === 204 ? undefined : ((await response.json()) as Offer);
}

/** Only simulates updates: the downloaded code is checked and then discarded. */
export const sandboxUpdates: UpdateSource = {
  running: () => runningLabel,
  checkForUpdate,
  async sync(deploymentKey, onStatus) {
    onStatus(SyncStatus.checking);
    const update = await checkForUpdate(deploymentKey);
    if (!update) return onStatus(SyncStatus.upToDate);
    onStatus(SyncStatus.downloading);
    const code = new Uint8Array(await (await fetchFromServer(new URL(update.address, serverUrl()).href)).arrayBuffer());
    if (!isSignatureValid(code, update.signature, settings.updateKey)) return onStatus(SyncStatus.refused);
    onStatus(SyncStatus.installing);
    recorder.record('Updates', 'install', update.label, `${code.length} bytes`);
    storage.set(LABEL_KEY, update.label);
    return onStatus(SyncStatus.installed);
  },
  clear() {
    runningLabel = undefined;
    storage.delete(LABEL_KEY);
  },
  restart: restartApp,
};
