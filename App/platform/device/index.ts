import { uuid } from '@/utils/CryptoUtils';
import { storage } from '@/utils/storage';
import { androidId, model } from './facts';

const KEY = 'deviceUuid';

/** For a system that names no device: made at the first start and kept. */
function ownId() {
  let own = uuid();
  try {
    own = storage.getString(KEY) || own;
    storage.set(KEY, own);
  } catch {
    // A device that keeps nothing has another name at each start.
  }
  return own;
}

let id: string | undefined;
export const getDeviceUuid = () => (id ??= androidId || ownId());

export const checkDeviceInfo = () => model;
export { isTablet } from './facts';
