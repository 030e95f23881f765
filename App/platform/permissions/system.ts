import { applicationId } from 'expo-application';
import { AppState, Linking, NativeModules, type Permission, PermissionsAndroid, Platform } from 'react-native';

const android = Platform.OS === 'android' ? Platform : undefined;

/** The release that people know (13) and its level for developers (33); both 0 where the system is not Android. */
export const androidRelease = Number.parseInt(android?.constants.Release ?? '0', 10);
export const apiLevel = android?.Version ?? 0;

type Capability =
  | 'ACCESS_FINE_LOCATION'
  | 'CAMERA'
  | 'READ_CONTACTS'
  | 'READ_EXTERNAL_STORAGE'
  | 'RECORD_AUDIO'
  | 'WRITE_EXTERNAL_STORAGE';

/** Android wants to be asked beforehand; other systems ask by themselves when the camera and the like are first used. */
export async function askSystem(capability: Capability, reason?: { title: string; message: string }) {
  if (!android) return true;
  const permission: Permission = `android.permission.${capability}`;
  const answer = await PermissionsAndroid.request(permission, reason && { ...reason, buttonPositive: 'OK' });
  return answer === PermissionsAndroid.RESULTS.GRANTED;
}

export const openSettings = () => Linking.openSettings();

const showNotificationSettings = () =>
  android
    ? Linking.sendIntent('android.settings.APP_NOTIFICATION_SETTINGS', [
        { key: 'android.provider.extra.APP_PACKAGE', value: applicationId ?? '' },
      ])
    : Linking.openURL('app-settings:notifications');

/** Lets the customer decide about notifications, and ends when they are back. Older systems show all settings of the app. */
export async function changeNotificationPermission() {
  const isBack = new Promise<void>((resolve) => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'active') return;
      subscription.remove();
      resolve();
    });
  });
  await showNotificationSettings().catch(openSettings);
  await isBack;
}

export function changeIcon(name: string) {
  const { CustomIcon } = NativeModules as { CustomIcon?: { changeIcon(name: string): void } };
  CustomIcon?.changeIcon(name);
}
