import { checkNotifications } from '@/platform/permissions/facility';
import AppStore from '../AppStore';
import BaseActions from '../base/slice';

const { dispatch } = AppStore;

/** Whether the system shows the app's notifications; undefined if it does not say. */
export async function readPermission() {
  const isGranted = await checkNotifications().then(
    (status) => status === 'granted',
    () => undefined,
  );
  dispatch(BaseActions.setNotificationEnable(isGranted ?? false));
  return isGranted;
}

/** A customer whose system shows no notifications gets none sent. One who does not want any keeps that either way. */
export async function followPermission() {
  if ((await readPermission()) === false) dispatch(BaseActions.setCMSNotificationEnable(false));
}

/** Whether the shop may send marketing messages to this device. */
export function wantNotifications(isWanted: boolean) {
  dispatch(BaseActions.setCMSNotificationEnable(isWanted));
  dispatch(BaseActions.updateDeviceToken());
}
