import type { Tokens } from '@/services/account/records';
import { defineActions, storing, unchanged } from '../defineActions';

export interface BiometricsState {
  /** The e-mail address of the member whom this device logs in. What it does that with lies in the device's vault. */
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

// A logout leaves the device linked, or it could log nobody in.
export const reducer = reducerOf(INITIAL_STATE, { ...storing(setters), MEMBER_LEFT: unchanged });
