import { Platform } from 'react-native';

export interface PositionRecord {
  coords: { latitude: number; longitude: number };
}

const TIME_LIMIT = 2000;

/** Where the device is now. It fails when the device may not or cannot say so within the time limit. */
export async function getCurrentPosition(): Promise<PositionRecord> {
  const { Accuracy, getCurrentPositionAsync } = await import('expo-location');
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('The position took too long')), TIME_LIMIT);
  });
  const position = getCurrentPositionAsync({ accuracy: Platform.OS === 'ios' ? Accuracy.Highest : Accuracy.Balanced });
  return Promise.race([position, late]).finally(() => clearTimeout(timer));
}
