import { EnvConfig } from '@/config/EnvConfig';
import { webAddressIn } from '@/utils/links/address';
import { decoded } from '@/utils/text';

type Pairs = Readonly<Record<string, string | undefined>>;

/** Some environments have no scheme of their own; an empty one would be found in every text. */
export const isAppLink = (url: string) =>
  Boolean(EnvConfig.DEEP_LINK_SCHEME) && url.startsWith(EnvConfig.DEEP_LINK_SCHEME);

/** Values stay as they are written: they are not encoded, and "+" is part of some codes. */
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

/** What a payment app says of a payment. It spells the name of the outcome in several ways. */
function readMemo(query = ''): Pairs {
  try {
    const { memo } = JSON.parse(decoded(query)) as { memo?: object };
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

/** A link without its scheme: the way before the first "?", and what follows it. */
export function parseUrl(url: string) {
  const { AliPay_SCHEME } = EnvConfig;
  if (AliPay_SCHEME && url.startsWith(AliPay_SCHEME + PAYMENT_APP))
    return { routeName: PAYMENT_APP, query: undefined, params: readMemo(url.slice(url.indexOf('?') + 1)) };
  const [routeName = '', query] = (isAppLink(url) ? url.slice(EnvConfig.DEEP_LINK_SCHEME.length) : url).split('?');
  return { routeName, query, params: readPairs(query) };
}

/** The web page that a link carries, with the query that belongs to it. */
export const carriedAddress = (url: string) => webAddressIn(url) ?? webAddressIn(decoded(url));

/** The page in a link's pair "url". What follows at "&" is the link's own, unless the page has a query itself. */
export function addressInQuery(url: string) {
  const value = /[?&]url=([^?&]*(?:\?.*)?)/.exec(url)?.[1];
  return value && carriedAddress(value);
}
