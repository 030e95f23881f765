import { createRequire } from 'node:module';
import { act, render, screen } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import type { WebPageProps } from '@/components/web-view/WebPage';
import { EnvConfig } from '@/config/EnvConfig';
import '@/navigation/links/router';
import { NavigationService } from '@/navigation/NavigationService';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { Screens } from '../../../tests/Screens';
import { TestProviders } from '../../../tests/TestProviders';
import WebviewToCart from './WebviewToCart';

const web = vi.hoisted(() => ({ mayLoad: undefined as WebPageProps['onShouldStartLoadWithRequest'] }));
vi.mock('@/components/web-view/WebPage', () => ({
  WebPage({ onShouldStartLoadWithRequest }: WebPageProps) {
    web.mayLoad = onShouldStartLoadWithRequest;
    return null;
  },
}));

/** What Expo installs as `URL` on phones. */
const phone = createRequire(import.meta.url)('whatwg-url-minimum') as { URL: typeof URL };
afterEach(() => vi.unstubAllGlobals());

it.each([
  ['https://partner.example/offers', 'partner.example'],
  ['https://www.shop.example.members.evil.example/login', '…members.evil.example'],
  // The "o" is Cyrillic.
  ['https://shоp.example/login', 'sh%D0%BEp.example'],
])('above %s, the header names %s', async (value, site) => {
  vi.stubGlobal('URL', phone.URL);
  render(
    <TestProviders store={store}>
      <Screens of={{ WebviewToCart }} params={{ value }} />
    </TestProviders>,
  );
  expect((await screen.findByRole('heading')).textContent).toBe(site);
});

it.each([
  ['a product', 'p/BP_1', 'ProductDetail'],
  ['the express shop, which reads the storage first', 'homedeliveryexpress', 'ExpressIntroScreen'],
])('if a short link redirects, leaves no empty page below %s', async (_, path, name) => {
  store.dispatch(BaseActions.setIsLogin(true));
  render(
    <TestProviders store={store}>
      <Screens of={{ Tab: null, WebviewToCart, ProductDetail: null, ExpressIntroScreen: null }} />
    </TestProviders>,
  );
  await act(async () => NavigationService.navigate('WebviewToCart', { value: 'https://short.example/1' }));
  await act(async () => web.mayLoad?.({ url: `${EnvConfig.WEBSITE_K7_URL}/en/${path}` }));
  const routes = () => NavigationService.navigationRef.getRootState()?.routes.map((route) => route.name);
  await vi.waitFor(() => expect(routes()).toEqual(['Tab', name]));
});
