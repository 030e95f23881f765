import { requestAOSPermissionsNotifications } from '@/platform/permissions/DevicePermissions';
import { requestNotification } from '@/platform/permissions/PermissionUtils';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';

/** Asks for permission to send notifications. If the system no longer asks, the setting stays as it is. */
export async function askForNotificationPermission() {
  const answer = await requestNotification().catch(() => 'blocked' as const);
  if (answer === 'blocked') await requestAOSPermissionsNotifications();
  else AppStore.dispatch(BaseActions.setCMSNotificationEnable(answer === 'granted'));
}
