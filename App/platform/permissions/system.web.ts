export const androidRelease = 0;
export const apiLevel = 0;
/** A browser asks by itself when the camera and the like are first used. */
export const askSystem = async () => true;
/** A page cannot open the browser's settings. */
export const openSettings = async () => {};
/** Browsers ask by themselves, as long as they have not been told no. */
export async function changeNotificationPermission() {
  await globalThis.Notification?.requestPermission();
}
export const changeIcon = () => {};
