export const androidRelease = 0;
export const apiLevel = 0;
/** Browsers ask automatically when the camera and the like are first used. */
export const requestSystemPermission = async () => true;
/** A page cannot open the browser's settings. */
export const openSettings = async () => {};
/** Browsers ask the shopper themselves, unless permission was already refused. */
export async function changeNotificationPermission() {
  await globalThis.Notification?.requestPermission();
}
export const changeIcon = () => {};
