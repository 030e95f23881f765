import { getAndroidId } from 'expo-application';
import { DeviceType, deviceType, modelId, modelName } from 'expo-device';
import { AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY, getItem, setItem } from 'expo-secure-store';
import { Platform } from 'react-native';

export const androidId = Platform.OS === 'android' ? getAndroidId() : '';
/**
 * Keeps an iPhone's own ID. A backup restores the app's other storage on the next phone, and the shop would take both for
 * the same device.
 */
export const idStore = {
  getString: (key: string) => getItem(key),
  set: (key: string, id: string) => setItem(key, id, { keychainAccessible: AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY }),
};
export const model = String(modelId ?? modelName ?? 'unknown');
export const isTablet = deviceType === DeviceType.TABLET;
