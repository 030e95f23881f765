import * as SplashScreen from 'expo-splash-screen';
import { NativeModules } from 'react-native';

/** Without this a phone takes its start picture away with the first frame, which is still empty. */
export const keepSplash = () => void SplashScreen.preventAutoHideAsync();
export const hideSplash = () => SplashScreen.hide();

/** Chooses the start picture of the next launch, in builds that bring several. */
export function setSplashArtwork(key: string) {
  const { CustomSplash } = NativeModules as { CustomSplash?: { set(key: string): void } };
  CustomSplash?.set(key);
}
