import { uuid } from '@/utils/CryptoUtils';
import { storage } from '@/utils/storage';
import { androidId, model } from './facts';

const KEY = 'deviceUuid';

/** For systems without a device ID: created at the first start and stored. */
function ownId() {
  let own = uuid();
  try {
    own = storage.getString(KEY) || own;
    storage.set(KEY, own);
  } catch {
    // If nothing can be stored, the ID changes at each start.
  }
  return own;
}

let id: string | undefined;
export const getDeviceUuid = () => (id ??= androidId || ownId());

export const checkDeviceInfo = () => model;
export { isTablet } from './facts';
