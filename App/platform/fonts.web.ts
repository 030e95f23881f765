import { loadAsync } from 'expo-font';
import roboto from '@expo-google-fonts/roboto/400Regular/Roboto_400Regular.ttf';
import robotoMedium from '@expo-google-fonts/roboto/500Medium/Roboto_500Medium.ttf';
import robotoBold from '@expo-google-fonts/roboto/700Bold/Roboto_700Bold.ttf';
import rubik from '@expo-google-fonts/rubik/400Regular/Rubik_400Regular.ttf';

/** Texts show in the browser's own font until these have arrived; nothing waits for them. */
export const loadFonts = () =>
  loadAsync({
    Roboto: roboto,
    'Roboto-Regular': roboto,
    'Roboto-Medium': robotoMedium,
    'Roboto-Bold': robotoBold,
    'Rubik-Regular': rubik,
  });
