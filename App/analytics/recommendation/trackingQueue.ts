import { Dimensions } from 'react-native';
import { getEnv, getNexoDomain } from '@/config/EnvConfig';
import { appVersion } from '@/platform/build';
import { details } from '@/platform/device/details';
import { MemberClient } from '@/services/http/clients';
import AppStore from '@/store/AppStore';
import MemberUtils from '@/utils/account/MemberUtils';
import { uuid } from '@/utils/CryptoUtils';
import { isTrackingOff, recommendationSettings, serviceHeaders, recommendationSetting, SITE_ID } from './service';

const FULL_BATCH = 5;
export const BATCH_PERIOD = 10_000;

export type DoneCallbacks = [onSuccess?: () => void, onFailure?: () => void];

/** Data about the shopper, the device and the time that every record contains. */
export function getCommonMsg() {
  const { base } = AppStore.getState();
  const { width, height } = Dimensions.get('window');
  const now = Date.now();
  return {
    eventId: `${getEnv()}_android_${uuid()}`,
    isRegistered: MemberUtils.isLogin() ? 'Y' : 'N',
    memberId: base.veltraToken,
    cardNumber: MemberUtils.getCardNumber(),
    sessionId: `${Math.floor(now / 1000)}${MemberUtils.getMemberNumber()}`,
    language: base.session?.lang?.charAt(0),
    channel: 'mobile',
    timeStamp: now,
    deviceInfo: {
      appName: details.applicationName,
      appVersion,
      deviceCategory: 'mobile',
      screenResolution: `${width}x${height}`,
    },
  };
}

async function requestNexoApi(records: readonly object[]) {
  if (isTrackingOff()) return;
  const path =
    recommendationSetting('VLT', 'TRACKING_EVENT_API').replace('{baseSiteId}', SITE_ID) ||
    `kf/v7/tracking/${SITE_ID}/events`;
  const bare = path.replace(/^https?:\/\/[^/]+\//, '').replace(/^\/+/, '');
  const url = `${getNexoDomain(recommendationSettings())}/${bare}`;
  await MemberClient.json(url, { records }, { headers: serviceHeaders(), stopHandle: true, isAnalytics: true });
}

let queue: object[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;

/** Records leave the queue before they are sent, so that none is sent twice. New ones wait for the next batch. */
function postQueue(...[onSuccess, onFailure]: DoneCallbacks) {
  clearTimeout(timer);
  timer = undefined;
  const records = queue;
  queue = [];
  requestNexoApi(records).then(
    () => onSuccess?.(),
    () => onFailure?.(),
  );
}

/** Sends records in batches: as soon as there are five, or after ten seconds. */
export function postNexoTracking(record: object, ...callbacks: DoneCallbacks) {
  queue.push(record);
  if (queue.length >= FULL_BATCH) postQueue(...callbacks);
  else timer ??= setTimeout(() => postQueue(...callbacks), BATCH_PERIOD);
}
