import { FeatureFlags } from '@/config/FeatureFlags';
import { DeviceStore } from '@/platform/storage';

const TIME = 'HOMEPAGE_POPUP_AD_LAST_DISPLAY_TIME';
const ID = 'HOMEPAGE_LAST_POPUP_AD_ID';

/**
 * Whether a campaign popup may show: a new one immediately, the same one again only after an interval. If so, restarts
 * the interval.
 */
export async function shouldDisplayAd(uid = '') {
  const [time, id] = await Promise.all([DeviceStore.getItem(TIME), DeviceStore.getItem(ID)]);
  const now = Math.floor(Date.now() / 1000);
  if (id && id === uid && time && now - Number(time) < FeatureFlags.getHomepagePopupAdTimeInterval()) return false;
  await Promise.all([DeviceStore.setItem(TIME, String(now)), DeviceStore.setItem(ID, uid)]);
  return true;
}
