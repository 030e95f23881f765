import { DeviceStore } from '@/platform/storage';

/** The names under which the device keeps something of a member. */
const KEYS = ['EXPRESS_DEFAULT_ADDRESS', 'previousTimeSlot'] as const;
type Key = (typeof KEYS)[number];

/** Keeps on the device what is a member's, and is emptied when they leave. */
export const MemberStore = {
  getItem: (key: Key) => DeviceStore.getItem(key),
  setItem: (key: Key, value: string) => DeviceStore.setItem(key, value),
  clear: () => Promise.all(KEYS.map((key) => DeviceStore.removeItem(key))),
};
