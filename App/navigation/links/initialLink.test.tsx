import { Linking } from 'react-native';
import { describe, expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import * as push from '@/platform/push';
import NotificationActions from '@/store/notification/slice';
import StartupActions from '@/store/start-up/slice';
import { configure, navigationAfter, store } from '../../../tests/links';
import { earlyLink, pushNotificationDeepLinkHandle } from './DeepLinkRouter';
import { followLinks, followInitialLink, rememberInitialLink } from './initialLink';

const SHOP = EnvConfig.WEBSITE_K7_URL;
const PRODUCT = `${SHOP}/en/p/BP_1`;
const product = ['ProductDetail', { itemCode: '1' }];
const openWith = (url: string | null) => vi.spyOn(Linking, 'getInitialURL').mockResolvedValue(url);
const tapped = (message?: push.PushMessage) => vi.spyOn(push, 'getInitialNotification').mockResolvedValue(message);
const { setDeepLinkPath, setHomePageInit } = NotificationActions;
const pendingLink = () => store.getState().notification.deeplink;

describe('in a browser', () => {
  // Not every URL is a link: these are the app's own URLs, or pages that it has no screen for.
  it.each([
    `${SHOP}/`,
    `${SHOP}/en/`,
    `${SHOP}/cart?isLogin=1`,
    `${SHOP}/messages`,
    `${SHOP}/en/faq`,
    `${SHOP}/ProductDetail`,
  ])('stays at %s', async (url) => {
    tapped();
    openWith(url);
    await rememberInitialLink();
    expect([await navigationAfter(followInitialLink), pendingLink()]).toEqual([[], null]);
  });

  it('opens the web shop’s pages at the app’s own host, but logs nobody in there', async () => {
    configure({ config: { ENABLE_CF_SINGLE_SIGN_ON: true } });
    tapped();
    openWith('https://app.larchmart.example/en/shareList/getShareList/7?utm_source=mail&ssotoken=T&cfid=M1');
    expect(await navigationAfter(followInitialLink)).toEqual([['CartShare', { id: '7', shareType: 'shareCart' }]]);
  });
});

it('follows the link that opened the app, and discards it once the home page is ready', async () => {
  tapped();
  openWith(PRODUCT);
  await rememberInitialLink();
  expect(pendingLink()).toBe(PRODUCT);
  expect(await navigationAfter(followInitialLink)).toEqual([product]);
  expect(pendingLink()).toBe(PRODUCT);
  store.dispatch(setHomePageInit(true));
  expect(pendingLink()).toBeNull();
});

it('follows the link even if the phone has forgotten it by then', async () => {
  tapped();
  openWith(PRODUCT);
  await rememberInitialLink();
  openWith(null);
  expect(await navigationAfter(followInitialLink)).toEqual([product]);
});

it('discards the link if another one is tapped before there are screens', async () => {
  tapped();
  openWith(PRODUCT);
  await rememberInitialLink();
  earlyLink.url = `${SHOP}/en/p/3`;
  expect(await navigationAfter(followInitialLink)).toEqual([['ProductDetail', { itemCode: '3' }]]);
  store.dispatch(setHomePageInit(true));
  expect(pendingLink()).toBeNull();
});

it('keeps the link of a later message for the home page', async () => {
  openWith(PRODUCT);
  await navigationAfter(followInitialLink);
  store.dispatch(setDeepLinkPath('another'));
  store.dispatch(setHomePageInit(true));
  expect(pendingLink()).toBe('another');
});

it('keeps a link without its login token', async () => {
  openWith(`${PRODUCT}?ssotoken=T`);
  await rememberInitialLink();
  expect(pendingLink()).toBe(PRODUCT);
});

it('only follows the link if a tapped message came with one', async () => {
  tapped({ data: { actionType: 'PDP', action: '1' }, userInteraction: true });
  openWith(PRODUCT);
  await rememberInitialLink();
  // Otherwise, the home page would follow it again.
  expect([store.getState().base.appOpenFromPush, pendingLink()]).toEqual([false, PRODUCT]);
});

it('follows the message that opened the app if there is no link', async () => {
  tapped({ data: { actionType: 'PDP', action: '1' }, userInteraction: true });
  openWith(null);
  await rememberInitialLink();
  expect([store.getState().base.appOpenFromPush, pendingLink()]).toEqual([true, null]);
  await navigationAfter(followInitialLink);
  expect(pendingLink()).toBe(`${EnvConfig.DEEP_LINK_SCHEME}PDP/1`);
});

it('leaves a marketing message that arrives during the start to the home page', async () => {
  tapped();
  openWith(null);
  pushNotificationDeepLinkHandle({ actionType: 'PDP', action: '1' });
  expect(await navigationAfter(followInitialLink)).toEqual([]);
  expect(pendingLink()).toBe(`${EnvConfig.DEEP_LINK_SCHEME}PDP/1`);
});

it('follows the last of several links that arrive together, even if the shop closes for a moment', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const events = vi.spyOn(Linking, 'addEventListener').mockReturnValue({ remove: vi.fn() });
  const stop = followLinks();
  const openUrl = (event: { url: string }) => events.mock.lastCall?.[1](event);
  const navigation = navigationAfter(() => {
    openUrl({ url: `${SHOP}/en/p/2` });
    vi.advanceTimersByTime(30);
    openUrl({ url: PRODUCT });
    vi.advanceTimersByTime(50);
    openUrl({ url: `${SHOP}/en/p/3` });
    stop();
    vi.runAllTimers();
    followLinks();
  });
  vi.runAllTimers();
  expect(await navigation).toEqual([product, ['ProductDetail', { itemCode: '3' }]]);
  vi.useRealTimers();
});

it('follows a message that was tapped while the shop was closed, once it is open again', async () => {
  store.dispatch(setHomePageInit(true));
  store.dispatch(StartupActions.setStage('maintenance'));
  expect(await navigationAfter(() => pushNotificationDeepLinkHandle({ actionType: 'PDP', action: '1' }))).toEqual([]);
  const navigation = await navigationAfter(followLinks);
  await vi.waitFor(() => expect(navigation).toHaveLength(1));
});
