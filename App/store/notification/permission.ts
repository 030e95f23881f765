import { FeatureFlags } from '@/config/FeatureFlags';
import { checkNotifications } from '@/platform/permissions/facility';
import AppStore from '../AppStore';
import BaseActions from '../base/slice';
import { syncInsiderPushOptIn } from '../session/insider';

const { dispatch } = AppStore;

/** Whether the system allows the app's notifications; undefined if that cannot be read. */
export async function refreshPermission() {
  const isGranted = await checkNotifications().then(
    (status) => status === 'granted',
    () => undefined,
  );
  dispatch(BaseActions.setNotificationEnable(isGranted ?? false));
  return isGranted;
}

/**
 * Turns marketing messages off if the system blocks notifications. It never turns them on, because the shopper may have
 * opted out.
 */
export async function optOutIfBlocked() {
  if ((await refreshPermission()) === false) dispatch(BaseActions.setCMSNotificationEnable(false));
}

/** Sets whether the shop may send marketing messages to this device. */
export function setMarketingOptIn(isWanted: boolean) {
  dispatch(BaseActions.setCMSNotificationEnable(isWanted));
  dispatch(BaseActions.setOptedOut(!isWanted));
  dispatch(BaseActions.updateDeviceToken());
  void syncInsiderPushOptIn(FeatureFlags.disableInsider());
}
