import { SecureStore } from '@/platform/secureStore';

const KEY = 'biometricDeviceToken';

/** What lets this device log its member in after a look at their face or finger. It lies in the device's vault alone. */
export const DeviceToken = {
  read: () => SecureStore.getItem(KEY),
  keep: (token: string) => SecureStore.setItem(KEY, token),
  forget: () => SecureStore.removeItem(KEY),
};
