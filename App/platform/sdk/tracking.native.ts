import { getTrackingPermissionsAsync, requestTrackingPermissionsAsync } from 'expo-tracking-transparency';
import { Platform } from 'react-native';
import type { TrackingStatus } from './tracking';

const createStatusReader = (question: typeof getTrackingPermissionsAsync) => async (): Promise<TrackingStatus> => {
  if (Platform.OS !== 'ios') return 'unavailable';
  const { granted, canAskAgain } = await question();
  if (granted) return 'granted';
  return canAskAgain ? 'denied' : 'blocked';
};
export const getTrackingStatus = createStatusReader(getTrackingPermissionsAsync);
export const requestTrackingPermission = createStatusReader(requestTrackingPermissionsAsync);
