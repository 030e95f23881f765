import * as SplashScreen from 'expo-splash-screen';
import { NativeModules } from 'react-native';

/** Otherwise, phones hide the splash screen at the first frame, which is still empty. */
export const keepSplash = () => void SplashScreen.preventAutoHideAsync();
export const hideSplash = () => SplashScreen.hide();

/** Sets the splash image of the next start, in builds that contain several. */
export function setSplashArtwork(key: string) {
  const { CustomSplash } = NativeModules as { CustomSplash?: { set(key: string): void } };
  CustomSplash?.set(key);
}
