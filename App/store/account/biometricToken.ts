import { SecureStore } from '@/platform/secureStore';

const TOKEN_KEY = 'biometricDeviceToken';

/** The credential for biometric login on this device. It is stored only in `SecureStore`. */
export const BiometricToken = {
  read: () => SecureStore.getItem(TOKEN_KEY),
  keep: (token: string) => SecureStore.setItem(TOKEN_KEY, token),
  forget: () => SecureStore.removeItem(TOKEN_KEY),
};
