import {
  authenticateAsync,
  AuthenticationType,
  hasHardwareAsync,
  isEnrolledAsync,
  supportedAuthenticationTypesAsync,
} from 'expo-local-authentication';
import { Platform } from 'react-native';
import type { Sensor } from './sensor';

async function getBiometryType(): Promise<Sensor['biometryType']> {
  if (Platform.OS !== 'ios') return 'Biometrics';
  const types = await supportedAuthenticationTypesAsync();
  return types.includes(AuthenticationType.FACIAL_RECOGNITION) ? 'FaceID' : 'TouchID';
}

/** Whether the phone has face or fingerprint recognition set up, and which of them. */
export async function isSensorAvailable(): Promise<Sensor> {
  const available = (await hasHardwareAsync()) && (await isEnrolledAsync());
  return { available, biometryType: available ? await getBiometryType() : undefined };
}

/** Asks for the owner's face or fingerprint. The passcode is not accepted instead, because others may know it. */
export async function simplePrompt(texts: { promptMessage: string; cancelLabel: string }) {
  const { success } = await authenticateAsync({ ...texts, disableDeviceFallback: true });
  return { success };
}
