import AppStore from '@/store/AppStore';
import { handleDeeplink, parseAddress, siteOf, webAddressIn } from '@/utils/links/address';
import settings from '../../../settings.json';

const configuration = () => AppStore.getState().base.buConfig?.config;

const originOf = (address: string) => parseAddress(address)?.origin.toLowerCase();

/** Whether the shop allows pages of this site. An entry that cannot be read closes the list. */
function isListed(address: string) {
  for (const entry of String(configuration()?.WEBVIEW_WHITELIST ?? '').split(',')) {
    const origin = originOf(handleDeeplink(entry));
    if (!origin) return false;
    if (origin === originOf(address)) return true;
  }
  return false;
}

/** Where a shortened link leads: its last address, or the first one in the page that is there. */
async function destinationOf(link: string) {
  const response = await fetch(link);
  if (originOf(response.url) !== originOf(link)) return response.url;
  return webAddressIn(await response.text())?.split(/["'<>]/)[0];
}

/**
 * Whether a web view may show this address: pages of the web only and, where the shop keeps a list, those on it. Never one
 * that hands the page a script to go on to.
 */
export async function isAdmitted(address: string) {
  if (!siteOf(address) || /javascript:/i.test(address)) return false;
  if (configuration()?.IS_ENABLE_WEBVIEW_WHITELIST !== true) return true;
  if (!isListed(address)) return false;
  const { linkShortener } = settings;
  if (!linkShortener || !originOf(address)?.includes(linkShortener)) return true;
  try {
    const destination = await destinationOf(address);
    return destination !== undefined && isListed(destination);
  } catch {
    return false;
  }
}
