import { requestAOSPermissionsNotifications } from '@/platform/permissions/DevicePermissions';
import { requestNotification } from '@/platform/permissions/PermissionUtils';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';

/** Asks for permission to send notifications. If the system no longer asks, the setting stays as it is. */
export async function askForNotificationPermission() {
  let answer = await requestNotification().catch(() => 'blocked' as const);
  // Android asks again if its question was closed with "Back".
  if (answer === 'blocked') answer = (await requestAOSPermissionsNotifications()) ?? answer;
  if (answer !== 'blocked') AppStore.dispatch(BaseActions.setCMSNotificationEnable(answer === 'granted'));
}
