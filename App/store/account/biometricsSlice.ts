import type { Tokens } from '@/services/account/records';
import { defineActions, mergeHandlers, unchanged } from '../defineActions';

export interface BiometricsState {
  /** The e-mail address of the member linked to this device. The credential itself is in `SecureStore`. */
  linkedAccount: string | null;
}

const setters = { configBiometricsSuccess: (linkedAccount: string | null) => ({ linkedAccount }) };

const { creators, types, reducerOf } = defineActions({
  ...setters,
  linkBiometrics: (onSuccess?: () => void) => ({ onSuccess }),
  unlinkBiometrics: (onSuccess?: () => void) => ({ onSuccess }),
  signinBiometrics: (onSuccess?: (tokens: Tokens) => void, onFailure?: (error: unknown) => void) => ({
    onSuccess,
    onFailure,
  }),
});
export default creators;
export const BiometricTypes = types;

export const INITIAL_STATE: BiometricsState = { linkedAccount: null };

// The link to this device must survive a logout, because the next login uses it.
export const reducer = reducerOf(INITIAL_STATE, { ...mergeHandlers(setters), MEMBER_LEFT: unchanged });
