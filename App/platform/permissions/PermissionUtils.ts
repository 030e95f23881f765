import { Platform } from 'react-native';
import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { getDaysPass } from '@/utils/dates/DeliveryDateFormat';
import { Insider } from '../sdk/insider';
import { getTrackingStatus, requestTrackingPermission } from '../sdk/tracking';
import { checkLocation, checkNotifications, isLocationOn, requestLocation, requestNotifications } from './facility';
import { requestSystemPermission, openSettings } from './system';

export {
  checkLocation as checkLocationPermisson,
  requestLocation as requestLocationPermisson,
  requestNotifications as requestNotification,
};

export const requestLocationPermission = () =>
  requestSystemPermission('ACCESS_FINE_LOCATION', {
    title: 'Location Permission',
    message: 'This App needs access to your location so we can know where you are.',
  }).catch(() => undefined);

/** Name of the district in the member's default delivery address. */
function homeDistrict() {
  const { account, store } = AppStore.getState();
  const home = account.addressList?.find(({ isDefaultShippingAddress }) => isDefaultShippingAddress);
  return home && store.districtOption.fieldOptions?.find(({ id }) => id === home.district)?.label;
}

/** Explains why the app needs the position, and links to the settings. */
export async function requestLocationPermissionAlert() {
  const { locationReminder } = await import('./LocationReminder');
  Popup.Confirm({
    animationType: 'fade',
    maskOpacity: 0.55,
    title: I18n.t('notTurnOnGPS'),
    content: locationReminder(homeDistrict()),
    okText: I18n.t('turnOnGPS'),
    cancelText: I18n.t('cancel'),
    onOk(hidden) {
      openSettings().catch(() => {});
      hidden();
    },
    onCancel: (hidden) => hidden(),
  });
}

const DAYS_BETWEEN_REMINDERS = 3;

async function remindOfPermission() {
  const { locationServiceOnLastTime: last } = AppStore.getState().base;
  const now = Date.now();
  if (last && getDaysPass(last, now) < DAYS_BETWEEN_REMINDERS) return;
  AppStore.dispatch(BaseActions.setLocationServiceOnLastTime(now));
  await requestLocationPermissionAlert();
}

const isGranted = (statuses: Awaited<ReturnType<typeof checkLocation>>) => Object.values(statuses).includes('granted');

async function mayReadPosition(silent: boolean) {
  if (await isLocationOn()) {
    const statuses = await checkLocation();
    if (isGranted(statuses)) return true;
    const refused = Object.values(statuses);
    if (refused.includes('denied')) return !silent && isGranted(await requestLocation());
    if (!refused.includes('blocked')) return false;
  }
  if (!silent) await remindOfPermission();
  return false;
}

/**
 * Asks for the position if the system still allows that. Otherwise it reminds the shopper every few days to turn it on.
 */
export async function requestGPSLocationPermission(onGranted: () => void, onFailed = () => {}, silent = false) {
  const isAllowed = await mayReadPosition(silent).catch(() => false);
  if (isAllowed) onGranted();
  else onFailed();
}

/** Campaigns may send push messages only if the device shows notifications, and the shopper has not opted out. */
export async function checkNotification(insiderDisabled?: boolean, hasOptedOut = false) {
  if (!insiderDisabled) Insider.setPushOptIn(!hasOptedOut && (await checkNotifications()) === 'granted');
}

/** Only iOS asks these questions. On other systems, these functions reject without a reason. */
const onIOS =
  <T>(answer: () => Promise<T>) =>
  (): Promise<T> =>
    Platform.OS === 'ios' ? answer() : Promise.reject();
export const checkTackData = onIOS(getTrackingStatus);
export const requestTackData = onIOS(requestTrackingPermission);
export const checkLocationPermisson2iOS = onIOS(checkLocation);
export const requestLocationPermisson2iOS = onIOS(requestLocation);
// iOS asks automatically when the photos are first opened.
export const photoPermission2iOS = onIOS(async () => 'granted' as const);
export { photoPermission2iOS as requestPhotoPermission2iOS };
