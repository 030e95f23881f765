import type { LocalNotification, PushOptions } from './types';

export type * from './types';

// The browser build has no push service. Local notifications are shown by the browser.
let tapped: PushOptions['onNotification'] | undefined;
const shown = new Map<string, Notification>();

export const configure = async ({ onNotification }: PushOptions) => {
  tapped = onNotification;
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
    tapped?.({ data: userInfo, message, userInteraction: true, foreground: true });
  });
  if (id) shown.set(id, notification);
}

export async function cancelNotification(id: string) {
  shown.get(id)?.close();
  shown.delete(id);
}

export const nativePush = undefined;
