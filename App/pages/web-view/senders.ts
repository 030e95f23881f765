import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import { isTrustedHost, siteOf } from '@/utils/links/address';
import { isLoyaltySite } from '@/utils/links/webShop';

// Any page can send messages to the app, so each is judged by the site that it comes from.

const isAt = (address: string, site: string) => isTrustedHost(address) && siteOf(address) === siteOf(site);

/** The web shop answers apps and browsers at two addresses. */
export const isWebShop = (address: string) =>
  isAt(address, EnvConfig.WEBSITE_K7_URL) || isAt(address, EnvConfig.WEBSITE_K7_URL.replace('-mapi', ''));

/** Links of the loyalty programme sign its members in. */
export const maySignIn = (address: string) => isWebShop(address) || (isTrustedHost(address) && isLoyaltySite(address));

/** Either of the chats that are open. */
export const isChat = (address: string) =>
  (FeatureFlags.enableAIOmnichat() && isAt(address, FeatureFlags.getOmnichatUrl())) ||
  (FeatureFlags.enableOmnichatNuvi() && isAt(address, FeatureFlags.getOmnichatUrlNuvi()));
