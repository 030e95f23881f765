import { bytesToHex } from '@noble/hashes/utils.js';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { appVersion } from '@/platform/build';
import { getDeviceUuid } from '@/platform/device';
import { details, getInstallReferrer } from '@/platform/device/details';
import { randomBytes } from '@/platform/random';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { formatDeviceTime } from '@/utils/dates/clock';
import { type Collector, collectorUrls, postRecords, setupEndpoints } from './collectors';
import { BUILT_IN_EVENTS, formatEvents, type QueuedEvent } from './format';

type Fields = Readonly<Record<string, unknown>>;

const SEND_INTERVAL = 3000;
/** If nothing can be sent for a long time, the oldest events are dropped. */
const MAX_QUEUE_LENGTH = 500;

let queue: QueuedEvent[] = [];
let collectors: readonly Collector[] = [];
let user: Fields = {};
let referrer: Promise<string | null> | undefined;
let isTicking = false;
/** After a sign-up, events wait for the card number, so that all of them can be attributed to the new member. */
let waitsForMember = false;

async function describeSender() {
  const id = getDeviceUuid();
  const nothing = () => null;
  referrer ??= getInstallReferrer().catch(nothing);
  const { applicationId, manufacturer, modelName, osBuildId, osName, osVersion } = details;
  return {
    app: {
      id: applicationId,
      version: appVersion,
      firebase_app_id: await FirebaseAnalytics.appInstanceId().catch(nothing),
      install_source: await referrer,
    },
    device: {
      category: 'app',
      mobile_brand_name: manufacturer,
      mobile_model_name: modelName,
      mobile_marketing_name: modelName,
      mobile_os_hardware_model: osBuildId,
      operating_system: osName,
      operating_system_version: osVersion,
      vendor_id: id,
      device_id: id,
      language: I18n.locale,
    },
  };
}

async function syncDataToServer() {
  if (user.customer_id) waitsForMember = false;
  if (waitsForMember) return;
  if (!collectors.length) collectors = await setupEndpoints(collectorUrls());
  if (!collectors.length) return;
  const { app, device } = await describeSender();
  const records = formatEvents(queue, { app, device, user });
  queue = [];
  for (const collector of collectors) postRecords(collector, records).catch(() => undefined);
}

/** The timer runs only while events are queued. */
function scheduleSend() {
  if (isTicking || !queue.length) return;
  isTicking = true;
  setTimeout(() => {
    syncDataToServer()
      // Without a token, the events stay in the queue for the next attempt.
      .catch(() => undefined)
      .finally(() => {
        isTicking = false;
        scheduleSend();
      });
  }, SEND_INTERVAL);
}

/** Distinguishes events of the same millisecond. Also contains parts of the device ID and the time. */
function getCustomUUID() {
  const time = String(Date.now());
  const random = bytesToHex(randomBytes(8));
  const parts = [getDeviceUuid().slice(0, 8).toLowerCase(), time.slice(-4), time.slice(-8, -4)];
  return [...parts, random.slice(0, 4), random.slice(4)].join('-');
}

function isValidEvent(name: string) {
  const remote = FeatureFlags.mobileClickStreamEventList();
  return (remote.length && !remote.includes('*') ? remote : BUILT_IN_EVENTS).includes(name);
}

const pageView = ({ source, medium, page_referrer, campaign, environment, ...screen }: Fields) => ({
  source: source ?? null,
  medium: medium ?? null,
  page_referrer: page_referrer ?? null,
  campaign: campaign ?? null,
  page_location: screen.screen_name ?? null,
  page_title: screen.screen_name ?? null,
  content_group: screen.content_group ?? screen.screen_class ?? screen.screen_name ?? null,
  environment: environment ?? null,
});

/** Sends queued events to the shop's own collectors every few seconds. */
export const GA4DataStream = {
  logEvent(eventName: string, { items, ...params }: Fields = {}) {
    if (!FeatureFlags.enableMobileClickStream() || !collectorUrls().length) return;
    const isScreen = eventName === 'screen_view';
    const event_name = isScreen ? 'page_view' : eventName;
    if (!isValidEvent(event_name)) return;
    if (event_name === 'sign_up') waitsForMember = true;
    const event = {
      event_id: getCustomUUID(),
      event_name,
      event_params: isScreen ? pageView(params) : params,
      items: items as QueuedEvent['items'],
      event_date: formatDeviceTime(undefined, 'YYYYMMDD'),
      event_timestamp: Date.now(),
      // Another member may be logged in by the time it is sent. A guest's events count as those of the member who
      // then logs in.
      user: user.customer_id ? user : undefined,
    };
    queue = [...queue, event].slice(-MAX_QUEUE_LENGTH);
    scheduleSend();
  },
  setUserProperties: (properties: Fields) => {
    user = properties;
  },
};
