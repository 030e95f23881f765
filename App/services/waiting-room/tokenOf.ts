import { EnvConfig } from '@/config/EnvConfig';
import { isOwnHost } from '@/services/http/headers';

const originOf = (address: string) => /^https?:\/\/[^/?#]+/i.exec(address)?.[0].toLowerCase();

const NAME = 'waitingRoomAccessToken';

/**
 * The token that the waiting room sends shoppers on with when it is their turn. Links may lead anywhere from there, so
 * only pages of the shop and of the waiting room itself are believed.
 */
export function tokenOf(address: string, waitingRoom: string) {
  // The web shop answers apps and browsers at two addresses.
  const webShop = EnvConfig.WEBSITE_K7_URL.replace('-mapi', '');
  const origin = originOf(address);
  const isTrusted = isOwnHost({ url: address }) || [waitingRoom, webShop].map(originOf).includes(origin);
  const query = /\?([^#]*)/.exec(address)?.[1];
  if (!origin || !isTrusted || !query?.includes(NAME)) return undefined;
  const pair = query.split('&').findLast((one) => one.startsWith(`${NAME}=`));
  return pair?.slice(NAME.length + 1) ?? '';
}
