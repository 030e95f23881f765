import { createHash } from 'node:crypto';
import type { Context } from 'hono';
import { EnvConfig } from '../../App/config/EnvConfig';
import settings from '../../settings.json';
import type { Hosts } from '../app';
import { now } from '../clock';
import { bannerPath, bannerHeadline } from '../home/expand';
import type { Language } from '../language';
import data from './data.json';

interface Advertisement {
  /** Defaults to true. */
  on?: boolean;
  /** The kind of page. */
  slot: string;
  /** Limits the advertisement to the pages of one category. */
  category?: string;
  /** Its position among other advertisements, from 1. */
  place?: number;
  banner?: string;
  opens?: string;
  /** Codes of products or brands. */
  items?: string[];
}
interface Impression {
  page_category?: string;
  page_type_code?: string;
}

const { test, production, provisionKey, signingKey } = settings.advertisingClient;
const md5 = (text: string) => createHash('md5').update(text).digest('hex');

const isClient = ({ client_id, client_secret, provision_key }: Record<string, unknown>) =>
  provision_key === provisionKey &&
  [test, production].some(({ clientId, clientSecret }) => clientId === client_id && clientSecret === client_secret);

/** In seconds. The app renews a token a day before it expires. */
const LIFETIME = 7 * 24 * 3600;
/** A token is signed instead of stored, so it is still valid after a restart of the sandbox. */
const tokenUntil = (end: number) => `${end}-${md5(`${end}${signingKey}`)}`;

function isSigned(c: Context) {
  const token = c.req.header('Authorization')?.replace('bearer ', '') ?? '';
  const end = Number.parseInt(token, 10);
  return (
    end > now() &&
    token === tokenUntil(end) &&
    c.req.header('sign') === md5(`${signingKey}${c.req.header('timestamp')}`)
  );
}

function bidFor(
  { slot, place = 1, banner, opens = '', items }: Advertisement,
  plan: number,
  impression: Impression,
  language: Language,
  origin: string,
) {
  const trackingUrls = (event: string) => [`${origin}/mp/count?event=${event}&l=${plan}`];
  return {
    adm: {
      pic_urls: banner ? [origin + bannerPath(banner, language)] : [],
      video_urls: [],
      item_codes: items ?? [],
      landing_page: opens && EnvConfig.DEEP_LINK_SCHEME + opens,
      landing_type: opens.split('/')[0],
      title: banner && bannerHeadline(banner, language),
      creative_name: `${slot}-${banner ?? items?.join('-')}`,
      page_category: slot,
      page_type_code: impression.page_type_code,
      page_index: place,
    },
    pm: trackingUrls('show'),
    cm: trackingUrls('click'),
    data: { id: `${plan}` },
  };
}

/** The platform that sells the shop's advertising space. It belongs to another company, so it has its own login. */
export function advertisingRoutes({ app }: Hosts) {
  app.post('/mp/oauth2/token', async (c) =>
    isClient(await c.req.json())
      ? c.json({ access_token: tokenUntil(now() + LIFETIME * 1000), expires_in: LIFETIME, token_type: 'bearer' }, 200, {
          Date: new Date(now()).toUTCString(),
        })
      : c.json({ error: 'invalid_client' }, 401),
  );

  app.post('/mp/v1.0.0/ZUVAR/ad/AdMaterial', async (c) => {
    if (!isSigned(c)) return c.json({ message: 'Unauthorized' }, 401);
    const { imp = [], device } = await c.req.json<{ imp?: Impression[]; device?: { language?: string } }>();
    const { origin } = new URL(c.req.url);
    const language = device?.language === 'en' ? 'EN' : 'ZT';
    const ads: readonly Advertisement[] = data;
    const bid: ReturnType<typeof bidFor>[] = [];
    for (const impression of imp)
      for (const [plan, ad] of ads.entries()) {
        const isInCategory = !ad.category || ad.category === impression.page_type_code;
        if (ad.on !== false && ad.slot === impression.page_category && isInCategory)
          bid.push(bidFor(ad, plan, impression, language, origin));
      }
    return c.json({ data: { id: md5(`${now()}`), seatbid: [{ bid }] } });
  });

  app.get('/mp/count', (c) => c.body(null, 204));
}
