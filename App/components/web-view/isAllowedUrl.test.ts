import { expect, it, vi } from 'vitest';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import settings from '../../../settings.json';
import { isAllowedUrl } from './isAllowedUrl';

const { store } = createAppStore(reducers, function* () {}, []);
setAppStore(store);
settings.linkShortener = 'sho.rt';

const LIST = 'https://Shop.example/en,https://sho.rt,oops,https://late.example';
function keepList(isKept: boolean) {
  const config = { IS_ENABLE_WEBVIEW_WHITELIST: isKept, WEBVIEW_WHITELIST: LIST };
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config }));
}

it.each([
  ['https://shop.example/any', true, true],
  ['https://stranger.example', true, false],
  ['https://shop.example.evil.example', true, false],
  // The entry before it in the list is invalid.
  ['https://late.example', true, false],
  ['javascript:alert(1)//https://shop.example', false, false],
  ['https://shop.example/login?next=JavaScript:alert(1)', false, false],
  ['file:///data/secrets', false, false],
  ['', false, false],
])('admits %s without a list: %s, with one: %s', async (address, withoutList, withList) => {
  keepList(false);
  expect(await isAllowedUrl(address)).toBe(withoutList);
  keepList(true);
  expect(await isAllowedUrl(address)).toBe(withList);
});

it.each([
  ['the shop', { url: 'https://shop.example/offer' }, true],
  ['another site', { url: 'https://stranger.example' }, false],
  ['a page that links to the shop', { url: 'https://sho.rt/a', body: '<a href="https://shop.example">Go</a>' }, true],
  ['a page without a link to the shop', { url: 'https://sho.rt/a', body: 'Sorry' }, false],
])('checks a short link to %s', async (_, { url, body = '' }: { url: string; body?: string }, expected) => {
  keepList(true);
  vi.stubGlobal('fetch', async () => Object.defineProperty(new Response(body), 'url', { value: url }));
  expect(await isAllowedUrl('https://sho.rt/a')).toBe(expected);
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('fetch failed')));
  expect(await isAllowedUrl('https://sho.rt/a')).toBe(false);
  vi.unstubAllGlobals();
});
