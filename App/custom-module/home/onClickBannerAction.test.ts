import { beforeEach, expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { onClickBannerAction } from './onClickBannerAction';

const events: string[] = [];
const note = (name: string) => (detail?: unknown) => {
  const { eventLabel, comeFrom, screen_name, creative_slot } = (detail ?? {}) as Record<string, string>;
  events.push([name, eventLabel ?? comeFrom ?? screen_name ?? creative_slot].filter(Boolean).join(' '));
};
vi.spyOn(FAEventLogger, 'sendSelectPromotionEventLog').mockImplementation(note('select'));
vi.spyOn(FAEventLogger, 'sendEnterExpressEventLog').mockImplementation(note('express'));
vi.spyOn(FAEventLogger, 'sendScreenViewEvent').mockImplementation((...[screen]) => note('screen')(screen));
vi.spyOn(FAEventLogger, 'sendFAEventLog').mockImplementation((_, detail) => note('coupon')(detail));
vi.spyOn(NexoClient, 'postNexoClickBannerEvent').mockImplementation(() => note('nexo')());

/** Returns nothing, as the router does. */
const led =
  (name: string) =>
  (to?: string | null): undefined => {
    events.push(`${name} ${to}`);
  };
const open = led('open');
const jump = led('jump');

beforeEach(() => {
  events.length = 0;
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ CF: { WEBSITE_HOST: 'points.example' } }));
  setLinkRouter({
    handleModuleLink: (link) => open(link?.params?.contentType ?? link?.params?.value),
    handleDeeplinkJump: (url) => jump(url),
  });
});

const tap = (value: string | undefined, source: 'HomePage' | 'promotionPage' = 'HomePage', accessToken?: string) =>
  onClickBannerAction(
    { targetConfigV2: { en: { params: { value, label: 'Hot pot' }, accessToken } } },
    { lang: 'en', categoryNameEn: 'Today' },
    2,
    source,
  );

const home = 'select homepage_today_herobanner_2';
const promotion = 'select promotion_today_herobanner_2';
it.each([
  ['a page', ['PLPC'], [home, 'nexo', 'open PLPC']],
  ['coupons from the home page', ['/grab-coupon'], [home, 'coupon HomepageHeroBanner', 'nexo', 'open /grab-coupon']],
  [
    'coupons from the promotion page',
    ['/GRABCOUPON/1', 'promotionPage'],
    [promotion, 'coupon Promotion', 'screen promotion_Hot pot', 'nexo', 'open /GRABCOUPON/1'],
  ],
  [
    'express delivery',
    ['homedeliveryexpress'],
    ['express homepage herobanner', home, 'nexo', 'open homedeliveryexpress'],
  ],
  ['the loyalty programme', ['https://points.example/a'], ['open EXURL']],
  [
    'a page whose URL only mentions the programme',
    ['/go?to=points.example'],
    [home, 'nexo', 'open /go?to=points.example'],
  ],
  ['an advertiser', ['https://ad.example', 'HomePage', 'token'], [home, 'nexo', 'jump https://ad.example']],
  ['nowhere', [undefined], [home, 'nexo']],
] as const)('a tap leads to %s, and sends only the events that belong to it', (_, [value, source, token], expected) => {
  tap(value, source, token);
  expect(events).toEqual(expected);
});

it('ignores an empty setting for the host', () => {
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ CF: { WEBSITE_HOST: '' } }));
  tap('https://shop.example');
  expect(events.at(-1)).toBe('open https://shop.example');
});

it('does nothing for a banner without a link', () => {
  onClickBannerAction({}, { lang: 'zt' }, 0, 'HomePage');
  expect(events).toEqual([]);
});
