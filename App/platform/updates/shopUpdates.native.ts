import * as Updates from 'expo-updates';
import { restartApp } from '../restart';
import { SyncStatus, type Update, type UpdateSource } from './update';

/** The server may name an update, and say that it is required. Both are texts. */
function read(manifest: Partial<Updates.Manifest>): Update {
  const { label, mandatory }: { label?: unknown; mandatory?: unknown } =
    'metadata' in manifest ? (manifest.metadata ?? {}) : {};
  return { label: typeof label === 'string' && label ? label : (manifest.id ?? ''), isMandatory: mandatory === 'true' };
}

/** The server can also call its updates back: then the app's own code is what comes next. */
const OWN_CODE: Update = { label: '', isMandatory: false };

async function checkForUpdate(deploymentKey: string) {
  // Builds without an address for updates have none, nor have those of developers.
  if (!Updates.isEnabled) return undefined;
  Updates.setUpdateRequestHeadersOverride({ 'deployment-key': deploymentKey });
  const { isAvailable, isRollBackToEmbedded, manifest } = await Updates.checkForUpdateAsync();
  if (isRollBackToEmbedded) return OWN_CODE;
  return isAvailable ? read(manifest) : undefined;
}

/** From the address in the build. The phone checks by the certificate in the build who has signed them. */
export const shopUpdates: UpdateSource = {
  running: () => (Updates.isEnabled && !Updates.isEmbeddedLaunch ? read(Updates.manifest).label : undefined),
  checkForUpdate,
  async sync(deploymentKey, tell) {
    tell(SyncStatus.checking);
    if (!(await checkForUpdate(deploymentKey))) return tell(SyncStatus.upToDate);
    tell(SyncStatus.downloading);
    const { isNew, isRollBackToEmbedded } = await Updates.fetchUpdateAsync();
    return tell(isNew || isRollBackToEmbedded ? SyncStatus.installed : SyncStatus.upToDate);
  },
  /** Updates only run in the build that they were made for. */
  clear() {},
  restart: () => (Updates.isEnabled ? Updates.reloadAsync() : restartApp()),
};
