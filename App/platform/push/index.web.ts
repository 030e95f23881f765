import type { LocalNotification, PushOptions } from './types';

export type * from './types';

// The browser build has no push service. Local notifications are shown by the browser.
let onTap: PushOptions['onNotification'] | undefined;
const shownNotifications = new Map<string, Notification>();

export const configure = async ({ onNotification }: PushOptions) => {
  onTap = onNotification;
};
export const getInitialNotification = async () => undefined;
export const createChannel = async () => {};
export const onMessage = () => () => {};

export async function showLocalNotification({
  id,
  title = '',
  message,
  bigPictureUrl,
  ongoing,
  userInfo,
}: LocalNotification) {
  if (!('Notification' in globalThis) || (await Notification.requestPermission()) !== 'granted') return;
  const notification = new Notification(title, {
    body: message,
    icon: bigPictureUrl,
    tag: id,
    requireInteraction: ongoing,
  });
  notification.addEventListener('click', () => {
    notification.close();
    window.focus();
    onTap?.({ data: userInfo, message, userInteraction: true, foreground: true });
  });
  if (id) shownNotifications.set(id, notification);
}

export async function cancelNotification(id: string) {
  shownNotifications.get(id)?.close();
  shownNotifications.delete(id);
}

export const nativePush = undefined;
