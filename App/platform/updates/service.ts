import settings from '../../../settings.json';
import { Env, getEnv } from '@/config/EnvConfig';
import { storage } from '@/utils/storage';
import { appVersion, sandboxOrigin } from '../build';
import { recorder } from '../recorder';
import { restartApp } from '../restart';
import { isSigned } from './signature';

export interface Update {
  label: string;
  isMandatory: boolean;
  /** Where its code is, and who answers for it. */
  address: string;
  signature: string;
}

export const SyncStatus = {
  upToDate: 0,
  checking: 1,
  downloading: 2,
  installing: 3,
  installed: 4,
  refused: 5,
} as const;
export type SyncStatus = (typeof SyncStatus)[keyof typeof SyncStatus];

/**
 * Where new code comes from. Only the sandbox pretends to have some: phones start other code than their own with the
 * help of a native part, which belongs here together with the shop's update server.
 */
const server = () => (getEnv() === Env.SANDBOX ? `${sandboxOrigin().app}/updates` : undefined);

const LABEL = 'UPDATE_LABEL';
/** What runs now stays the same until the app is started afresh. */
let running = storage.getString(LABEL) || undefined;

async function answerTo(address: string) {
  const response = await fetch(address, { cache: 'no-store' });
  if (!response.ok) throw new Error(`Update server: ${response.status}`);
  return response;
}

async function checkForUpdate(deploymentKey: string): Promise<Update | undefined> {
  const address = server();
  if (!address) return undefined;
  const query = new URLSearchParams({ key: deploymentKey, version: appVersion, label: storage.getString(LABEL) ?? '' });
  const response = await answerTo(`${address}?${query}`);
  return response.status === 204 ? undefined : ((await response.json()) as Update);
}

/** Looks for new code and makes it ready for the next start. Code that the shop has not signed never gets that far. */
async function sync(deploymentKey: string, tell: (status: SyncStatus) => void) {
  tell(SyncStatus.checking);
  const update = await checkForUpdate(deploymentKey);
  if (!update) return tell(SyncStatus.upToDate);
  tell(SyncStatus.downloading);
  const code = new Uint8Array(await (await answerTo(new URL(update.address, server()).href)).arrayBuffer());
  if (!isSigned(code, update.signature, settings.updateKey)) return tell(SyncStatus.refused);
  tell(SyncStatus.installing);
  recorder.record('Updates', 'install', update.label, `${code.length} bytes`);
  storage.set(LABEL, update.label);
  tell(SyncStatus.installed);
}

/** New code without a new version from the store. */
export const UpdateService = {
  /** The label of the update that runs, if it is one. */
  running: () => running,
  checkForUpdate,
  sync,
  /** For a build that the store has brought: it runs its own code. */
  clear() {
    running = undefined;
    storage.delete(LABEL);
  },
  restart: restartApp,
};
