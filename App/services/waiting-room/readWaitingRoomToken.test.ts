/*
 * Checks which addresses may supply a token, and how it is cut out of the query.
 */
import { expect, it } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import { readWaitingRoomToken } from './readWaitingRoomToken';

// Without `-mapi`, this is the origin of the first address below.
EnvConfig.WEBSITE_K7_URL = 'https://www-mapi.shop.example';
const WAITING_ROOM = 'https://queue.example/?c=shop&redirectUrl=https://www.shop.example';

// Tokens stay encoded, the last of several wins, and a name without a value gives an empty string
// instead of undefined.
it.each([
  ['https://www.shop.example/?from=queue&waitingRoomAccessToken=a%2Fb', 'a%2Fb'],
  ['https://queue.example/in?waitingRoomAccessToken=first&waitingRoomAccessToken=second#top', 'second'],
  [`${EnvConfig.APP_URL}/?waitingRoomAccessToken`, ''],
  [WAITING_ROOM, undefined],
  ['https://www.shop.example/waitingRoomAccessToken', undefined],
  ['https://elsewhere.example/?waitingRoomAccessToken=a&shop=https://www.shop.example', undefined],
  ['https://www.shop.example.elsewhere.example/?waitingRoomAccessToken=a', undefined],
  ['about:blank?waitingRoomAccessToken=a', undefined],
])('for the URL %s, returns the token %o', (address, token) =>
  expect(readWaitingRoomToken(address, WAITING_ROOM)).toBe(token),
);
