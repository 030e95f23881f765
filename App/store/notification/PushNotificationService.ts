import { Popup } from '@/components/popup/Popup';
import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import { pushNotificationDeepLinkHandle } from '@/navigation/links/DeepLinkRouter';
import { getDeviceUuid } from '@/platform/device';
import { openDownload } from '@/platform/documents';
import {
  configure,
  showLocalNotification,
  nativePush,
  onMessage,
  type LocalNotification,
  type PushMessage,
  type PushOptions,
} from '@/platform/push';
import { memberNumberOf } from '@/services/http/headers';
import AccountActions from '../account/slice';
import AppStore from '../AppStore';
import { setMarketingOptIn } from './permission';

/** The channel of all notifications that the app itself creates. */
export const CHANNEL_ID = 'ZUVAR';

/** Screens on which the shopper is only browsing, so a silent promotion message may show its snackbar. */
const BROWSING_SCREENS = [
  'Explore',
  'SearchResult',
  'PromotionPlp',
  'ProductDetail',
  'BuyItAgain',
  'WishlistDetail',
  'WishList',
  'ProductListing',
  'Search',
  'PromotionBrand',
];
const { getState, dispatch, subscribe } = AppStore;
export const isShowSlientPushPromotionMsg = () => BROWSING_SCREENS.includes(getState().base.routeName ?? '');

const dataOf = ({ data, userInfo }: PushMessage) => data ?? userInfo ?? {};
const isTapped = (message: PushMessage) => Boolean(message.userInteraction || dataOf(message).userInteraction);
const asText = (value: unknown) => (typeof value === 'string' ? value : '');
const isWord = (value: unknown, word: string) => asText(value).toLowerCase() === word;

/**
 * Whether a tap opens a receipt that the app has downloaded. Only the app's own notifications can do this: the viewer may
 * read the file, so another app could forge a remote message to get any file of this app.
 */
export const shouldOpenDownloadedEreceipt = (message: PushMessage) => {
  const { actionType, receiptUri } = dataOf(message);
  const isReceipt = actionType === 'DOWNLOAD_ERECEIPT' && /^(content|file):/.test(asText(receiptUri));
  return isReceipt && !message.isRemote && isTapped(message);
};

const tracksMessages = () => getState().base.buConfig?.config?.ENABLE_PUSH_TRACKING;

function track(message: PushMessage) {
  if (tracksMessages() === false) return;
  const { msgId, batchKey } = dataOf(message);
  const ids = [asText(msgId)];
  const campaign = asText(batchKey) || undefined;
  dispatch(AccountActions.postInboxTracking(ids, isTapped(message) ? 'CLICK' : 'IMPRESSION', campaign));
  if (isTapped(message) && !message.foreground) dispatch(AccountActions.postInboxTracking(ids, 'OPEN'));
}

/** Opens the destination of a tapped message. */
function handleNotification(message: PushMessage) {
  const data = dataOf(message);
  if (shouldOpenDownloadedEreceipt(message)) openDownload(asText(data.receiptUri)).catch(() => undefined);
  // The marketing SDK opens its own messages.
  else if (isTapped(message) && data.source !== 'Insider') pushNotificationDeepLinkHandle(data);
}

function handleMessage(message: PushMessage) {
  track(message);
  const data = dataOf(message);
  const isSilent = isWord(data.pushType, 'background') && isWord(data.displayType, 'qorel_snackbar');
  if (!FeatureFlags.enableSlientPush() || !isSilent) handleNotification(message);
  else if (isShowSlientPushPromotionMsg())
    Popup.SlientPushModal({
      message: message.message || asText(data.SilentMsg),
      data,
      time: FeatureFlags.getSnackBarDisplayTime() || undefined,
      showMask: false,
      animationType: 'fade',
      onOk: (hidden) => hidden(),
    });
}

/** Passes the login to the native code, which also runs while the app is closed. */
function configureAndroid() {
  const { isLogin, profileInfo, deviceToken } = getState().base;
  const memberNumber = memberNumberOf(profileInfo);
  nativePush?.configure({
    isBuConfigOn: tracksMessages() === true,
    isLogin: isLogin === true,
    'x-device-id': getDeviceUuid(),
    domain: `${EnvConfig.BASE_URL}${EnvConfig.AppSchema}`,
    ...(isLogin && {
      'x-session-identical': memberNumber,
      'x-session-card-number': memberNumber,
      'x-session-token': deviceToken,
    }),
  });
}

let isFollowing = false;
/** Subscribes to the store, so that logins and logouts don't have to call `configureAndroid`. */
function watchMember() {
  configureAndroid();
  if (isFollowing || !nativePush) return;
  isFollowing = true;
  let lastBase = getState().base;
  subscribe(() => {
    const { base } = getState();
    const isSame = (['profileInfo', 'isLogin', 'deviceToken', 'buConfig'] as const).every(
      (field) => base[field] === lastBase[field],
    );
    lastBase = base;
    if (!isSame) configureAndroid();
  });
}

export const PushNotificationService = {
  Configure: (onToken: PushOptions['onRegister']) =>
    configure({
      onRegister(token) {
        watchMember();
        onToken(token);
      },
      onNotification: handleMessage,
      onAllowed() {
        // The earlier refusal has turned marketing messages off. If the shopper has done so, they stay off.
        if (!getState().base.hasOptedOut) setMarketingOptIn(true);
      },
    }),
  SendLocalNotification: (details: LocalNotification) => showLocalNotification(details),
  /** For messages that arrive while the app is closed. */
  onePassNotificationTask: ({ title, message, image, action }: Readonly<Record<string, string | undefined>>) =>
    showLocalNotification({
      channelId: CHANNEL_ID,
      title,
      message,
      ...(image && { bigPictureUrl: image }),
      userInfo: { action, actionType: 'ONECARDLANDING' },
    }),
  subscribeAndroidOnMessage: () => onMessage(handleMessage),
  handleNotification,
};
