/*
 * Checks how relative paths become full URLs of the commerce platform or the web shop, and when a
 * default image takes the place of a missing one. The hosts are set on the shared EnvConfig and
 * stay set for the tests that follow.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import { Images } from '@/images';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import {
  checkUrl,
  goodCardSize,
  imageCropper,
  webviewUrlHasDomain,
  webviewUrlHasDomainV2,
} from './CardImageUrlHelpers';

/**
 * The store must be registered before webviewUrlHasDomainV2 is called without a domain, because
 * the default is read from it.
 */
const { store } = createAppStore(reducers, function* () {}, []);
setAppStore(store);
afterEach(() => void vi.unstubAllGlobals());

it('completes paths with the commerce platform’s current URL', () => {
  EnvConfig.HYBRIS_K7_URL = 'https://k7.example';
  const paths = ['/a.jpg', 'a.jpg', '//a.jpg', 'http://b/a.jpg', '', undefined];
  const full = ['https://k7.example/a.jpg', 'https://k7.example/a.jpg', 'https://k7.example//a.jpg', 'http://b/a.jpg'];
  // Without a path, goodCardSize answers false but webviewUrlHasDomain an empty string.
  expect(paths.map(goodCardSize)).toEqual([...full, false, false]);
  expect(paths.map((path) => webviewUrlHasDomain(path))).toEqual([...full, '', '']);
  expect(webviewUrlHasDomain('a', 'https://old.example')).toBe('https://old.example/a');
  // The size is ignored here, as only PROD URLs get a suffix such as "_1x1".
  expect(imageCropper({ url: '/a.jpg', width: 1, height: 1 })).toBe('https://k7.example/a.jpg');
});

it('opens pages of the web shop in the app’s language', () => {
  const open = (path?: string, lang?: string) => webviewUrlHasDomainV2(path, lang);
  EnvConfig.WEBSITE_K7_URL = 'https://web.example';
  // The store has no shop domain yet, so WEBSITE_K7_URL is used until the dispatch below.
  expect(open('/p')).toBe('https://web.example/en/p');
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ ESTORE: { ESTORE_URL_DOMAIN: 'https://shop.example/' } }));
  // Only a path from the root gets the language and loses the domain's final slash, so 'p' ends up
  // behind two slashes.
  expect([open('/p', 'zt'), open('/p', 'ZT'), open('p', 'zt'), open('https://x/p'), open()]).toEqual([
    'https://shop.example/zh-hk/p',
    'https://shop.example/zh-hk/p',
    'https://shop.example//p',
    'https://x/p',
    '',
  ]);
});

it('replaces an image that is missing on the server', async () => {
  const status = (uri: string) => (uri === 'good' ? 200 : 404);
  vi.stubGlobal('fetch', async (uri: string) => ({ status: status(uri) }));
  expect(await Promise.all([checkUrl(), checkUrl({}), checkUrl({ uri: 'good' }), checkUrl({ uri: 'bad' })])).toEqual([
    '',
    undefined,
    undefined,
    Images.defaultProductImage,
  ]);
});
