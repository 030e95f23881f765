import { applicationId } from 'expo-application';
import { AppState, Linking, NativeModules, type Permission, PermissionsAndroid, Platform } from 'react-native';

const android = Platform.OS === 'android' ? Platform : undefined;

/** Android's release number (13) and API level (33). Both are 0 on other systems. */
export const androidRelease = Number.parseInt(android?.constants.Release ?? '0', 10);
export const apiLevel = android?.Version ?? 0;

type Capability =
  | 'ACCESS_FINE_LOCATION'
  | 'CAMERA'
  | 'READ_CONTACTS'
  | 'READ_EXTERNAL_STORAGE'
  | 'RECORD_AUDIO'
  | 'WRITE_EXTERNAL_STORAGE';

/** Android has to be asked beforehand; other systems ask automatically when the camera and the like are first used. */
export async function requestSystemPermission(capability: Capability, reason?: { title: string; message: string }) {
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

/**
 * Opens the notification settings, and resolves when the shopper has returned. Older systems show all settings of the
 * app.
 */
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
