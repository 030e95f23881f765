import { DeviceStore } from '@/platform/storage';

/** The storage keys of a member's data on the device. */
const KEYS = [
  'additionalOrder',
  'EXPRESS_DEFAULT_ADDRESS',
  'previousTimeSlot',
  'orderedTimeSlot',
  'memberPlace',
  'OmniChat_uuid',
  'last_latitude',
  'last_longitude',
] as const;
type Key = (typeof KEYS)[number];
/** The login data that the chat receives. In a browser, its page may keep it in the same storage as the app. */
const OF_CHAT = ['app-access-token', 'app-refresh-token', 'app-client-id'];

/** Keeps a member's data on the device until they log out. */
export const MemberStore = {
  getItem: (key: Key) => DeviceStore.getItem(key),
  setItem: (key: Key, value: string) => DeviceStore.setItem(key, value),
  clear: () => Promise.all([...KEYS, ...OF_CHAT].map((key) => DeviceStore.removeItem(key))),
};
