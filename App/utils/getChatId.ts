import { DeviceStore } from '@/platform/storage';
import { uuid } from './CryptoUtils';

const KEY = 'OmniChat_uuid';

/** Names this device to the customer chat: made when it is first wanted, and kept. */
export async function getChatId() {
  const known = await DeviceStore.getItem(KEY);
  if (known) return known;
  const id = uuid();
  await DeviceStore.setItem(KEY, id);
  return id;
}
