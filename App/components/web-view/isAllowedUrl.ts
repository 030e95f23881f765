import AppStore from '@/store/AppStore';
import { handleDeeplink, toUrl, webHostOf, findUrl } from '@/utils/links/url';
import settings from '../../../settings.json';

const getConfig = () => AppStore.getState().base.buConfig?.config;

const originOf = (address: string) => toUrl(address)?.origin.toLowerCase();

/** Whether the shop's list contains this site. The list ends at the first invalid entry. */
function isListed(address: string) {
  for (const entry of String(getConfig()?.WEBVIEW_WHITELIST ?? '').split(',')) {
    const origin = originOf(handleDeeplink(entry));
    if (!origin) return false;
    if (origin === originOf(address)) return true;
  }
  return false;
}

/**
 * The destination of a short link: the URL after redirects or, if those stay on the same site, the first URL in the
 * page.
 */
async function destinationOf(link: string) {
  const response = await fetch(link);
  if (originOf(response.url) !== originOf(link)) return response.url;
  return findUrl(await response.text())?.split(/["'<>]/)[0];
}

/**
 * Whether a web view may show this URL. It must be a web page and, if the shop has a list, its site must be on it. A
 * URL that contains "javascript:" is never allowed, because the page might open that.
 */
export async function isAllowedUrl(address: string) {
  if (!webHostOf(address) || /javascript:/i.test(address)) return false;
  if (getConfig()?.IS_ENABLE_WEBVIEW_WHITELIST !== true) return true;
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
