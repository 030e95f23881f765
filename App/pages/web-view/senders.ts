import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import { isTrustedHost, webHostOf } from '@/utils/links/url';
import { isLoyaltySite } from '@/utils/links/webShop';

// Any page can send messages to the app, so what a message may do depends on the site that sent it.

const isAt = (address: string, site: string) => isTrustedHost(address) && webHostOf(address) === webHostOf(site);

/** The web shop has separate hosts for apps and browsers. */
export const isWebShop = (address: string) =>
  isAt(address, EnvConfig.WEBSITE_K7_URL) || isAt(address, EnvConfig.WEBSITE_K7_URL.replace('-mapi', ''));

/** Links of the loyalty programme log its members in. */
export const mayReceiveLoginToken = (address: string) =>
  isWebShop(address) || (isTrustedHost(address) && isLoyaltySite(address));

/** Any chat that is enabled, and the usual one, which opens if none is. */
export const isChat = (address: string) =>
  isAt(address, EnvConfig.OMNICHAT_CHAT_PAGE_URL) ||
  (FeatureFlags.enableAIOmnichat() && isAt(address, FeatureFlags.getOmnichatUrl())) ||
  (FeatureFlags.enableOmnichatNuvi() && isAt(address, FeatureFlags.getOmnichatUrlNuvi()));
