import { DeviceStore } from '@/platform/storage';

/** The names under which the device keeps something of a member. */
const KEYS = [
  'EXPRESS_DEFAULT_ADDRESS',
  'previousTimeSlot',
  'orderedTimeSlot',
  'memberPlace',
  'OmniChat_uuid',
  'last_latitude',
  'last_longitude',
] as const;
type Key = (typeof KEYS)[number];
/** What the chat is given of a login. In a browser its page can keep it in the same place as the app. */
const OF_CHAT = ['app-access-token', 'app-refresh-token', 'app-client-id'];

/** Keeps on the device what is a member's, and is emptied when they leave. */
export const MemberStore = {
  getItem: (key: Key) => DeviceStore.getItem(key),
  setItem: (key: Key, value: string) => DeviceStore.setItem(key, value),
  clear: () => Promise.all([...KEYS, ...OF_CHAT].map((key) => DeviceStore.removeItem(key))),
};
