import { Platform } from 'react-native';

export interface PositionRecord {
  coords: { latitude: number; longitude: number };
}

const TIME_LIMIT = 2000;

interface Wish {
  /** "exact" may take long; "rough" is enough to name a part of the town. */
  accuracy?: 'exact' | 'rough';
  timeLimit?: number;
}

/** Where the device is now. It fails when the device may not or cannot say so within the time limit. */
export async function getCurrentPosition({ accuracy, timeLimit = TIME_LIMIT }: Wish = {}): Promise<PositionRecord> {
  const { Accuracy, getCurrentPositionAsync } = await import('expo-location');
  const isIOS = Platform.OS === 'ios';
  const usual = isIOS ? Accuracy.Highest : Accuracy.Balanced;
  const asked = { exact: isIOS ? Accuracy.Highest : Accuracy.High, rough: Accuracy.Balanced };
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('The position took too long')), timeLimit);
  });
  const position = getCurrentPositionAsync({ accuracy: accuracy ? asked[accuracy] : usual });
  return Promise.race([position, late]).finally(() => clearTimeout(timer));
}
