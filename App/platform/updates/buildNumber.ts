import { nativeBuildVersion } from 'expo-application';

/** Tells apart the builds that the store has had. */
export const buildNumber = nativeBuildVersion ?? '';
