import { uuid } from '@/utils/CryptoUtils';
import { storage } from '@/utils/storage';
import { androidId, model } from './facts';

const KEY = 'deviceUuid';

/** For a system that names no device: made at the first start and kept. */
function ownId() {
  const id = storage.getString(KEY) || uuid();
  storage.set(KEY, id);
  return id;
}

let id: string | undefined;
export const getDeviceUuid = () => (id ??= androidId || ownId());

export const checkDeviceInfo = () => model;
export { isTablet } from './facts';
