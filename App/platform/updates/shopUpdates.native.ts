import * as Updates from 'expo-updates';
import { restartApp } from '../restart';
import { SyncStatus, type Update, type UpdateSource } from './update';

/** The server may label an update and mark it as mandatory. Both values are strings. */
function readManifest(manifest: Partial<Updates.Manifest>): Update {
  const { label, mandatory }: { label?: unknown; mandatory?: unknown } =
    'metadata' in manifest ? (manifest.metadata ?? {}) : {};
  return { label: typeof label === 'string' && label ? label : (manifest.id ?? ''), isMandatory: mandatory === 'true' };
}

/** The server can also roll back its updates: then the build's own code runs next. */
const OWN_CODE: Update = { label: '', isMandatory: false };

async function checkForUpdate(deploymentKey: string) {
  // Updates are disabled in development, and in builds without an update URL.
  if (!Updates.isEnabled) return undefined;
  // Not as a request header: the phone only starts code that was loaded with the current headers, so the build's own
  // code would no longer qualify, and updates could not restart the app.
  await Updates.setExtraParamAsync('deployment-key', deploymentKey);
  const { isAvailable, isRollBackToEmbedded, manifest } = await Updates.checkForUpdateAsync();
  if (isRollBackToEmbedded) return OWN_CODE;
  return isAvailable ? readManifest(manifest) : undefined;
}

/** Downloads updates from the URL in the build. The phone checks their signature with the certificate in the build. */
export const shopUpdates: UpdateSource = {
  running: () => (Updates.isEnabled && !Updates.isEmbeddedLaunch ? readManifest(Updates.manifest).label : undefined),
  checkForUpdate,
  async sync(deploymentKey, onStatus) {
    onStatus(SyncStatus.checking);
    if (!(await checkForUpdate(deploymentKey))) return onStatus(SyncStatus.upToDate);
    onStatus(SyncStatus.downloading);
    const { isNew, isRollBackToEmbedded } = await Updates.fetchUpdateAsync();
    return onStatus(isNew || isRollBackToEmbedded ? SyncStatus.installed : SyncStatus.upToDate);
  },
  /** Nothing to do, because updates only run in the build that they were made for. */
  clear() {},
  restart: () => (Updates.isEnabled ? Updates.reloadAsync() : restartApp()),
};
