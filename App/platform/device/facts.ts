import { getAndroidId } from 'expo-application';
import { DeviceType, deviceType, modelId, modelName } from 'expo-device';
import { Platform } from 'react-native';

export const androidId = Platform.OS === 'android' ? getAndroidId() : '';
export const model = String(modelId ?? modelName ?? 'unknown');
export const isTablet = deviceType === DeviceType.TABLET;
