import { K7_SCHEMA } from '../../App/config/schemas';
import type { Members } from '../account/members';
import type { Hosts } from '../app';
import type { Language } from '../language';
import { localTime } from '../product/clock';
import { answer } from '../product/media';
import { artData, fileOf, line } from '../product/pictures';
import data from './data.json';

const MINUTE = 60_000;
const PREFIX = 'ZUVAR';

const STRIP = [355, 64];
const WORDS = { EN: 'left to add to your order', ZT: '內可加購貨品，不另收運費' };
export const stripPath = (language: Language) => `/medias/orders/add-${language}.svg`;
/** Above its words the app counts down. */
const strip = (language: Language) => `
  <defs><linearGradient id="ground"><stop stop-color="#fff1dc"/><stop offset="1" stop-color="#ffd3a1"/></linearGradient></defs>
  <path fill="url(#ground)" d="M0 0H355V64H0Z"/>
  <image x="14" y="5" width="54" height="54" href="${artData(fileOf('🛵'))}"/>
  <image x="290" y="6" width="50" height="50" href="${artData(fileOf('📦'))}"/>
  <g text-anchor="start">${line(WORDS[language], { x: 89, y: 57, width: 196 }, 11, '#7a4300', 500)}</g>`;

/** One member has an order that is not packed yet, from the moment the shop opens. */
export function orders({ commerce }: Hosts, members: Members) {
  const closesAt = Date.now() + data.packedAfterMinutes * MINUTE;
  const order = () => ({
    code: data.code,
    type: data.type,
    eligibleForAdditionalOrder: Date.now() < closesAt,
    additionalOrderCutoffTime: localTime(closesAt),
  });
  const shop = commerce.basePath(`${K7_SCHEMA}/users/current`);

  commerce.get('/medias/orders/:name{add-(EN|ZT)\\.svg}', (c) =>
    answer(c, strip(c.req.param('name').includes('EN') ? 'EN' : 'ZT'), STRIP),
  );

  const eligible = members.only((c, { profile }) => (profile.uid === data.owner ? c.json(order()) : c.body(null, 200)));
  shop.get('/eligibleOrder', eligible);
  shop.get('/eligibleOrderBasic', eligible);
  shop.get(
    '/orders/:order',
    members.only((c, { profile }) =>
      profile.uid === data.owner && data.code === PREFIX + c.req.param('order')?.replace(PREFIX, '')
        ? c.json(order())
        : c.json({ errors: [{ type: 'UnknownIdentifierError', message: 'There is no such order.' }] }, 404),
    ),
  );
}
