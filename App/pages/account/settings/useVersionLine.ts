import { useSyncExternalStore } from 'react';
import { appVersion } from '@/platform/build';
import { buildNumber } from '@/platform/updates/buildNumber';
import { CODE_PUSH_LABEL_KEY, CODE_PUSH_SYNC_STATUS } from '@/platform/updates/CodePushHelpers';
import { storage } from '@/utils/storage';

/**
 * "3.2.1 321 (L7:1)": the version and build, then the running update's label and sync status. A negative status is left
 * out, because there is none yet.
 */
export function versionLine(label?: string, status = -1) {
  const update = label && ` (${label}${status < 0 ? '' : `:${status}`})`;
  return `${appVersion} ${buildNumber}${update || ''}`;
}

const subscribe = (listener: () => void) => storage.onChange(listener);
export const useVersionLine = () =>
  useSyncExternalStore(subscribe, () =>
    versionLine(storage.getString(CODE_PUSH_LABEL_KEY), storage.getNumber(CODE_PUSH_SYNC_STATUS)),
  );
