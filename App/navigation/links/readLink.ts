import { EnvConfig } from '@/config/EnvConfig';
import { findUrl } from '@/utils/links/url';
import { safeDecode } from '@/utils/text';

type Pairs = Readonly<Record<string, string | undefined>>;

/** Some environments have no scheme of their own, and every URL starts with an empty string. */
export const isAppLink = (url: string) =>
  Boolean(EnvConfig.DEEP_LINK_SCHEME) && url.startsWith(EnvConfig.DEEP_LINK_SCHEME);

/** Values are not decoded: they are written unencoded, and "+" is part of some codes. */
const readPairs = (query?: string): Pairs =>
  query === undefined
    ? {}
    : Object.fromEntries(
        query.split('&').map((pair) => {
          const [key = '', value] = pair.split('=');
          return [key, value];
        }),
      );

const PAYMENT_APP = 'safepay/';

/** The result of a payment, as returned by a payment app. The name `resultStatus` has several spellings there. */
function readMemo(query = ''): Pairs {
  try {
    const { memo } = JSON.parse(safeDecode(query)) as { memo?: object };
    return Object.fromEntries(
      Object.entries(memo ?? {}).map(([name, value]) => [
        /^resultstatus$/i.test(name) ? 'resultStatus' : name,
        String(value),
      ]),
    );
  } catch {
    return {};
  }
}

/** Splits a link, without its scheme, into its path and query. Anything after a second "?" is left out. */
export function parseUrl(url: string) {
  const { AliPay_SCHEME } = EnvConfig;
  if (AliPay_SCHEME && url.startsWith(AliPay_SCHEME + PAYMENT_APP))
    return { routeName: PAYMENT_APP, query: undefined, params: readMemo(url.slice(url.indexOf('?') + 1)) };
  const [routeName = '', query] = (isAppLink(url) ? url.slice(EnvConfig.DEEP_LINK_SCHEME.length) : url).split('?');
  return { routeName, query, params: readPairs(query) };
}

/** The URL of the web page that a link contains, with the page's own query. */
export const embeddedUrl = (url: string) => findUrl(url) ?? findUrl(safeDecode(url));

/**
 * The page in a link's parameter `url`. Parameters after "&" belong to the link, unless the page has a query itself.
 */
export function urlParamOf(url: string) {
  const value = /[?&]url=([^?&]*(?:\?.*)?)/.exec(url)?.[1];
  return value && embeddedUrl(value);
}
