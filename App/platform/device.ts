import { uuid } from '@/utils/CryptoUtils';
import { openFastStore } from './storage';

const KEY = 'deviceUuid';
let id: string | undefined;

/** Names this installation: made at its first start and kept. */
export function getDeviceUuid(): string {
  if (id) return id;
  const store = openFastStore('lmt');
  id = store.getString(KEY) ?? uuid();
  store.set(KEY, id);
  return id;
}
