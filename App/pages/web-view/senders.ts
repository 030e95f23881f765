import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import { isTrustedHost, webHostOf, withoutToken } from '@/utils/links/url';
import { isLoyaltySite } from '@/utils/links/webShop';

// Any page can send messages to the app, so what a message may do depends on the site that sent it.

const isAt = (address: string, site: string) => isTrustedHost(address) && webHostOf(address) === webHostOf(site);

/** The web shop has separate hosts for apps and browsers. */
export const isWebShop = (address: string) =>
  isAt(address, EnvConfig.WEBSITE_K7_URL) || isAt(address, EnvConfig.WEBSITE_K7_URL.replace('-mapi', ''));

/**
 * The link that a page wants to open. Those of the loyalty programme log its members in, but other sites must not log
 * the shopper in to someone else's account.
 */
export const linkOfPage = (page: string, link: string) =>
  isWebShop(page) || (isTrustedHost(page) && isLoyaltySite(page)) ? link : withoutToken(link);

/** Any chat that is enabled, and the usual one, which opens if none is. */
export const isChat = (address: string) =>
  isAt(address, EnvConfig.OMNICHAT_CHAT_PAGE_URL) ||
  (FeatureFlags.enableAIOmnichat() && isAt(address, FeatureFlags.getOmnichatUrl())) ||
  (FeatureFlags.enableOmnichatNuvi() && isAt(address, FeatureFlags.getOmnichatUrlNuvi()));
