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

/** Whether the phone knows its owner by face or finger, and by which of them. */
export async function isSensorAvailable(): Promise<Sensor> {
  const available = (await hasHardwareAsync()) && (await isEnrolledAsync());
  return { available, biometryType: available ? await getBiometryType() : undefined };
}

/** Asks for the owner's face or finger. The phone's code won't do: others may know it. */
export async function simplePrompt(texts: { promptMessage: string; cancelLabel: string }) {
  const { success } = await authenticateAsync({ ...texts, disableDeviceFallback: true });
  return { success };
}
