import { nativeBuildVersion } from 'expo-application';

/** The number by which the app store distinguishes builds. */
export const buildNumber = nativeBuildVersion ?? '';
