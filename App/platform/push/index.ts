import type { Notification, NotificationResponse } from 'expo-notifications';
import { AppState, NativeModules, Platform } from 'react-native';
import { checkNotifications, requestNotifications, wasAskedForNotifications } from '../permissions/facility';
import type { LocalNotification, PushMessage, PushOptions } from './types';

export type * from './types';

const importNotifications = () => import('expo-notifications');

const isRemote = ({ request }: Pick<Notification, 'request'>) =>
  request.trigger !== null && 'type' in request.trigger && request.trigger.type === 'push';

/** IDs of messages that arrived while the app was open, and may be tapped later. */
const seenHere = new Set<string>();

const messageOf = ({ request }: Notification, isTapped: boolean): PushMessage => ({
  data: request.content.data,
  // On iOS, this is the only place with the data of a remote message.
  userInfo: request.trigger && 'payload' in request.trigger ? request.trigger.payload : undefined,
  message: request.content.body ?? undefined,
  isRemote: isRemote({ request }),
  userInteraction: isTapped,
  foreground: seenHere.has(request.identifier),
});

function messageOfTap({ notification }: NotificationResponse) {
  const { identifier, content } = notification.request;
  // Android keeps a notification if its button was tapped.
  if (content.categoryIdentifier) void cancelNotification(identifier).catch(() => undefined);
  return messageOf(notification, true);
}

let openingTap: Promise<NotificationResponse | null> | undefined;
/** The message that opened the app, or was tapped while the app waited for the shop and nothing listened yet. */
export async function getInitialNotification() {
  openingTap = importNotifications().then(({ getLastNotificationResponse }) => getLastNotificationResponse());
  const tap = await openingTap;
  return tap ? messageOfTap(tap) : undefined;
}

export async function createChannel(id: string, name: string) {
  const { AndroidImportance, AndroidNotificationVisibility, setNotificationChannelAsync } = await importNotifications();
  await setNotificationChannelAsync(id, {
    name,
    importance: AndroidImportance.HIGH,
    lockscreenVisibility: AndroidNotificationVisibility.PUBLIC,
  });
}

/**
 * Removes the notification of a download that was running when the app was closed. Before Android 14, the shopper can't
 * swipe it away.
 */
async function removeOngoing() {
  const { getPresentedNotificationsAsync } = await importNotifications();
  for (const { request } of await getPresentedNotificationsAsync())
    if ('sticky' in request.content && request.content.sticky) await cancelNotification(request.identifier);
}

export async function configure({ onRegister, onNotification, onAllowed }: PushOptions) {
  const push = await importNotifications();
  if (Platform.OS === 'android') removeOngoing().catch(() => undefined);
  // Remote messages appear inside the open app, if at all; local ones appear as notifications.
  push.setNotificationHandler({
    async handleNotification(notification) {
      const isOwn = !isRemote(notification);
      return { shouldShowBanner: isOwn, shouldShowList: isOwn, shouldPlaySound: isOwn, shouldSetBadge: false };
    },
  });
  push.addNotificationResponseReceivedListener(async (tap) => {
    const first = await openingTap;
    if (first?.notification.request.identifier !== tap.notification.request.identifier)
      onNotification(messageOfTap(tap));
  });
  push.addPushTokenListener(({ data }: { data: string }) => onRegister({ token: data }));
  // After a refusal in the guide, Android would ask again at once, and after a second refusal never again.
  const shouldAsk = !wasAskedForNotifications && (await checkNotifications()) !== 'granted';
  if (shouldAsk && (await requestNotifications()) === 'granted') onAllowed();
  // A build without a key for the push service gets no token.
  const token = await push.getDevicePushTokenAsync().catch(() => undefined);
  if (token) onRegister({ token: String(token.data) });
}

/** Calls the handler for remote messages that arrive while the app is open. */
export function onMessage(handler: (message: PushMessage) => void) {
  const subscription = importNotifications().then(({ addNotificationReceivedListener }) =>
    addNotificationReceivedListener((notification) => {
      if (AppState.currentState !== 'active') return;
      seenHere.add(notification.request.identifier);
      if (isRemote(notification)) handler(messageOf(notification, false));
    }),
  );
  return () => void subscription.then((listener) => listener.remove());
}

/**
 * The image beside a message's text. iOS takes it as a file, and infers the type from the file name. On Android, the
 * package shows images only in remote messages.
 */
async function attachments(picture?: string) {
  if (Platform.OS !== 'ios' || !picture) return undefined;
  try {
    const { default: files } = await import('react-native-blob-util');
    const appendExt = /\.(\w+)$/.exec(new URL(picture).pathname)?.[1] ?? 'jpg';
    const file = await files.config({ fileCache: true, appendExt }).fetch('GET', picture);
    return [{ identifier: '', url: `file://${file.path()}`, type: null }];
  } catch {
    return undefined;
  }
}

export async function showLocalNotification({
  id,
  channelId,
  title,
  message,
  bigPictureUrl,
  ongoing,
  action,
  userInfo,
}: LocalNotification) {
  const { scheduleNotificationAsync, setNotificationCategoryAsync } = await importNotifications();
  // By default, iPhones would not open the app for a button.
  const options = { opensAppToForeground: true };
  if (action) await setNotificationCategoryAsync(action, [{ identifier: action, buttonTitle: action, options }]);
  await scheduleNotificationAsync({
    identifier: id,
    content: {
      title,
      body: message,
      data: userInfo,
      sticky: ongoing,
      autoDismiss: !ongoing,
      categoryIdentifier: action,
      attachments: await attachments(bigPictureUrl),
    },
    trigger: { channelId },
  });
}

export async function cancelNotification(id: string) {
  const { dismissNotificationAsync } = await importNotifications();
  await dismissNotificationAsync(id);
}

/** The native module that reports messages which arrive while the app is closed. */
export const nativePush = (NativeModules as { PushTracking?: { configure(member: object): void } }).PushTracking;
