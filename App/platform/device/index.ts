import { uuid } from '@/utils/CryptoUtils';
import { androidId, idStore, model } from './facts';

const DEVICE_UUID_KEY = 'deviceUuid';

/** For systems without a device ID: created at the first start and stored. */
function ownId() {
  let deviceId = uuid();
  try {
    deviceId = idStore.getString(DEVICE_UUID_KEY) || deviceId;
    idStore.set(DEVICE_UUID_KEY, deviceId);
  } catch {
    // If nothing can be stored, the ID changes at each start.
  }
  return deviceId;
}

let id: string | undefined;
export const getDeviceUuid = () => (id ??= androidId || ownId());

export const checkDeviceInfo = () => model;
export { isTablet } from './facts';
