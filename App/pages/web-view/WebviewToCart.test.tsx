/*
 * Renders the real screen with the app's store and navigation, but replaces the web view with a
 * stub that only records its props. The tests play the web page's part by calling those recorded
 * callbacks, then read the header's text or the navigation state. The recorded props and the store
 * are shared by the tests, so each test first renders its own screen.
 */
import { createRequire } from 'node:module';
import { act, render, screen } from '@testing-library/react';
import { Platform, type GestureResponderEvent } from 'react-native';
import { afterEach, expect, it, onTestFinished, vi } from 'vitest';
import type { WebPageProps } from '@/components/web-view/WebPage';
import { EnvConfig } from '@/config/EnvConfig';
import '@/navigation/links/router';
import { NavigationService } from '@/navigation/NavigationService';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { recordTouch } from '@/utils/lastTouch';
import { Screens } from '../../../tests/Screens';
import { TestProviders } from '../../../tests/TestProviders';
import { SHOWN } from './pageScripts';
import WebviewToCart from './WebviewToCart';

/**
 * Vitest moves `vi.mock` above the imports, so the object that its factory uses has to be hoisted
 * as well.
 */
const web = vi.hoisted(() => ({ page: {} as WebPageProps }));
vi.mock('@/components/web-view/WebPage', () => ({
  WebPage(page: WebPageProps) {
    // Every render replaces `page`, so reading `web.page` at the moment of a call gets the
    // callbacks of the latest render.
    Object.assign(web, { page });
    return null;
  },
}));

/** What Expo installs as `URL` on phones. */
const phone = createRequire(import.meta.url)('whatwg-url-minimum') as { URL: typeof URL };
afterEach(() => vi.unstubAllGlobals());

// The second host has 37 characters, of which the last 20, "members.evil.example", stay behind the
// ellipsis. The third has 17 once its Cyrillic letter is percent-encoded, so it is shown whole.
it.each([
  ['https://partner.example/offers', 'partner.example'],
  ['https://www.shop.example.members.evil.example/login', '…members.evil.example'],
  // The "o" is Cyrillic.
  ['https://shоp.example/login', 'sh%D0%BEp.example'],
])('above %s, the header names %s', async (value, site) => {
  // Node's own `URL` would turn the Cyrillic host into Punycode, so the phone's parser has to be
  // in place before the screen renders.
  vi.stubGlobal('URL', phone.URL);
  render(
    <TestProviders store={store}>
      <Screens of={{ WebviewToCart }} params={{ value }} />
    </TestProviders>,
  );
  expect((await screen.findByRole('heading')).textContent).toBe(site);
});

it('names the site to which a link to the shop redirects, even above a page without a host', async () => {
  const uri = `${EnvConfig.WEBSITE_K7_URL}/redirect`;
  render(
    <TestProviders store={store}>
      <Screens of={{ WebviewToCart }} params={{ value: uri }} />
    </TestProviders>,
  );
  await vi.waitFor(() => expect(web.page.source).toMatchObject({ uri }));
  // The blob address has an empty host of its own; after it, the header must still show the site
  // from the first message.
  for (const url of ['https://evil.example/login', 'blob:https://evil.example/1'])
    act(() => web.page.onMessage?.({ nativeEvent: { data: SHOWN, url } }));
  expect(screen.getByRole('heading').textContent).toBe('evil.example');
});

it('on Android, still names another site after a link there has opened a screen of the app', async () => {
  const os = vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  // Registered right after the spy, so the platform is restored even if an expectation fails.
  onTestFinished(() => os.mockRestore());
  const uri = `${EnvConfig.WEBSITE_K7_URL}/partner`;
  render(
    <TestProviders store={store}>
      <Screens of={{ WebviewToCart }} params={{ value: uri }} />
    </TestProviders>,
  );
  await vi.waitFor(() => expect(web.page.source).toMatchObject({ uri }));
  // The load that starts at the partner's site is followed by a report that names the shop; the
  // header has to go by the former.
  act(() => {
    web.page.onLoadStart?.({ nativeEvent: { url: 'https://partner.example/' } } as never);
    // Android also reports the end of a link that was not followed.
    web.page.onNavigationStateChange?.({ url: `${EnvConfig.WEBSITE_K7_URL}/promo`, canGoBack: true });
  });
  expect(screen.getByRole('heading').textContent).toBe('partner.example');
});

it.each([
  ['if a short link redirects, leaves no empty page below a product', 'p/BP_1', ['ProductDetail']],
  [
    'if a short link redirects, leaves no empty page below the express shop, which reads the storage first',
    'homedeliveryexpress',
    ['ExpressIntroScreen'],
  ],
  ['keeps a page whose link is tapped while its images load', 'p/BP_1', ['WebviewToCart', 'ProductDetail'], 1],
])('%s', async (_, path, opened, tappedAt?: number) => {
  store.dispatch(BaseActions.setIsLogin(true));
  render(
    <TestProviders store={store}>
      <Screens of={{ Tab: null, WebviewToCart, ProductDetail: null, ExpressIntroScreen: null }} />
    </TestProviders>,
  );
  await act(async () => NavigationService.navigate('WebviewToCart', { value: 'https://short.example/1' }));
  // Only the last row records a touch. It comes between opening the page and the next request,
  // which makes that request a tapped link instead of a redirect, so the page stays in the stack.
  if (tappedAt) recordTouch({ nativeEvent: { timestamp: tappedAt } } as GestureResponderEvent);
  await act(async () => web.page.onShouldStartLoadWithRequest?.({ url: `${EnvConfig.WEBSITE_K7_URL}/en/${path}` }));
  // Reads the routes afresh at each attempt, because a screen may open only after some
  // asynchronous work.
  const routes = () => NavigationService.navigationRef.getRootState()?.routes.map((route) => route.name);
  await vi.waitFor(() => expect(routes()).toEqual(['Tab', ...opened]));
});
