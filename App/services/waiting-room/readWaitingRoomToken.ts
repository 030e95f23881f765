import { EnvConfig } from '@/config/EnvConfig';
import { isOwnHost } from '@/services/http/headers';

const originOf = (address: string) => /^https?:\/\/[^/?#]+/i.exec(address)?.[0].toLowerCase();

const TOKEN_COOKIE = 'waitingRoomAccessToken';

/**
 * Reads the token from the URL to which the waiting room redirects the shopper. Only pages of the shop and of the
 * waiting room itself are trusted, because links there may lead to other sites.
 */
export function readWaitingRoomToken(address: string, waitingRoom: string) {
  // The web shop has separate hosts for apps and browsers.
  const webShop = EnvConfig.WEBSITE_K7_URL.replace('-mapi', '');
  const origin = originOf(address);
  const isTrusted = isOwnHost({ url: address }) || [waitingRoom, webShop].map(originOf).includes(origin);
  const query = /\?([^#]*)/.exec(address)?.[1];
  if (!origin || !isTrusted || !query?.includes(TOKEN_COOKIE)) return undefined;
  const pair = query.split('&').findLast((one) => one.startsWith(`${TOKEN_COOKIE}=`));
  return pair?.slice(TOKEN_COOKIE.length + 1) ?? '';
}
