import { SecureStore } from '@/platform/secureStore';

const KEY = 'biometricDeviceToken';

/** The credential for biometric login on this device. It is stored only in `SecureStore`. */
export const BiometricToken = {
  read: () => SecureStore.getItem(KEY),
  keep: (token: string) => SecureStore.setItem(KEY, token),
  forget: () => SecureStore.removeItem(KEY),
};
