import * as SplashScreen from 'expo-splash-screen';

/** Without this a phone takes its start picture away with the first frame, which is still empty. */
export const keepSplash = () => void SplashScreen.preventAutoHideAsync();
export const hideSplash = () => SplashScreen.hide();
