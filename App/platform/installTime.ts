import { getInstallationTimeAsync } from 'expo-application';

/** When the app was first installed (ms). */
export const getInstallTime = async () => (await getInstallationTimeAsync()).getTime();
