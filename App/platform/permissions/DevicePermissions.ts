import { Facebook } from '../sdk/facebook';
import {
  checkBackgroundLocation,
  checkLocation,
  checkNotifications,
  type PermissionStatus,
  requestLocation,
  requestNotifications,
} from './facility';
import { androidRelease, apiLevel, requestSystemPermission, changeIcon, openSettings } from './system';

/** A system dialog is open, so the app is briefly in the background although the shopper has not left it. */
export let requestingPermission = false;
export const setRequestingPermission = (isOpen: boolean) => {
  requestingPermission = isOpen;
};

type Callback = () => void;

/** Asks for a permission. If this fails, no callback runs. */
async function askForPermission<T>(question: () => Promise<T>, onAnswer: (answer: T) => void | Promise<void>) {
  let answer: T;
  setRequestingPermission(true);
  try {
    answer = await question();
  } catch {
    return;
  } finally {
    setRequestingPermission(false);
  }
  await onAnswer(answer);
}

const createPermissionRequest =
  (capability: Parameters<typeof requestSystemPermission>[0]) =>
  (onGranted: Callback, onDenied?: Callback): Promise<void> =>
    askForPermission(
      () => requestSystemPermission(capability),
      (isGranted) => (isGranted ? onGranted() : onDenied?.()),
    );

export const requestCameraPermission = createPermissionRequest('CAMERA');
export const requestAudioPermission = createPermissionRequest('RECORD_AUDIO');
export const requestReadPermission = createPermissionRequest('READ_EXTERNAL_STORAGE');
export const requestWritePermission = createPermissionRequest('WRITE_EXTERNAL_STORAGE');
export const requestContactPermission = createPermissionRequest('READ_CONTACTS');

/** From Android 13 on, photos are chosen in the system's own picker, which needs no permission. */
export const requestAlbumPermission: typeof requestReadPermission = async (onGranted, onDenied) =>
  androidRelease >= 13 ? onGranted() : requestReadPermission(onGranted, onDenied);

const isGranted = (status: PermissionStatus) => status === 'granted';

/** Since Android 10, apps can be allowed to read the position only while they are open, or always. */
async function locationStatuses(always: boolean) {
  const whileOpen = Object.values(await checkLocation());
  return always && androidRelease >= 10 ? [...whileOpen, await checkBackgroundLocation()] : whileOpen;
}

export async function requestLocationPermission(
  onGranted: Callback,
  onDenied?: Callback,
  silent = false,
  needBackground = false,
  noRequest = false,
): Promise<void> {
  const statuses = await locationStatuses(needBackground);
  if (statuses.some(isGranted)) return onGranted();
  if (silent || !statuses.includes('denied')) return onDenied?.();
  if (noRequest) return undefined;
  return askForPermission(requestLocation, (answer) => {
    if (!Object.values(answer).every(isGranted)) return onDenied?.();
    if (needBackground && androidRelease >= 10) {
      // "Always" can only be chosen in the settings. The caller has to reset the flag afterwards.
      setRequestingPermission(true);
      openSettings().catch(() => {});
    }
    return onGranted();
  });
}

export const checkLocationPermission = async (callback: (isAllowed: boolean) => void) =>
  callback((await locationStatuses(true)).every(isGranted));
export const isLocationReadGranted = async () => (await locationStatuses(false)).some(isGranted);

export const checkNotificationPermissionStatus = async (callback: (status: PermissionStatus) => void) =>
  callback(await checkNotifications());
export const checkNotificationPermission = (callback: (isAllowed: boolean) => void) =>
  checkNotificationPermissionStatus((status) => status !== 'limited' && callback(isGranted(status)));

export async function requestNotificationPermission(onGranted: Callback, onDenied?: Callback, silent = false) {
  const decide = (isAllowed: boolean) => (isAllowed ? onGranted() : onDenied?.());
  const status = await checkNotifications();
  if (status === 'limited') return undefined;
  if (status !== 'denied' || silent) return decide(isGranted(status));
  return askForPermission(requestNotifications, () => checkNotificationPermission(decide));
}

/** Android asks about notifications only since API level 33; before that, this returns undefined. */
export const requestAOSPermissionsNotifications = async () =>
  apiLevel >= 33 ? requestNotifications().catch(() => undefined) : undefined;

export const isSDK29Above = () => apiLevel >= 29;
export { requestTrackingPermission as requestPermissionTransparency } from '../sdk/tracking';

/** Unlike `requestPermissionTransparency`, this never asks the shopper. */
export function requestIDFAPermission() {
  Facebook.start();
  Facebook.setAdvertiserTracking(true);
}

/** Changing the icon closes the app, so this never happens while a permission dialog is open. */
export function androidAobveSdk29SetAppIcon(name: string) {
  if (isSDK29Above() && !requestingPermission) changeIcon(name);
}
