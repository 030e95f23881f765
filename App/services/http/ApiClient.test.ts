/*
 * Runs calls of `ApiClient` against a sandbox and then reads the recorded `requests` for the
 * address, headers, body or `keepalive` that were really sent. The outcome of such a call does not
 * matter, so `sentBy` ignores its rejection. Tokens, profile and language are set again before
 * each test, whereas the configured hosts are module state that a test has to restore itself.
 * Where the sandbox cannot show the result, the helpers are called directly.
 */
import { AxiosHeaders } from 'axios';
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import { AkamaiBAP } from '@/platform/botManager';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { CryptoUtils } from '@/utils/CryptoUtils';
import { openSandbox } from '../../../tests/sandbox';
import { ApiClient, handleRequest } from './ApiClient';
import { isOwnHost } from './headers';
import { setAppLang } from './language';
import { getFreshSensorData } from './sensor';
import { onBuConfigChanged, setToken } from './settings';

const { requests } = openSandbox();
const { AppSchema, HybrisK7Schema, APP_URL, HYBRIS_K7_URL } = EnvConfig;
/**
 * The order matters: the rows below cut this list by position, and the filter returns the names in
 * the same order.
 */
const SECRETS = ['x-session-token', 'access-token', 'authorization', 'x-session-identical', 'x-session-card-number'];

beforeEach(() => {
  // Emptied in place, because the sandbox keeps adding to this same array.
  requests.length = 0;
  // Every test starts with credentials at hand, so a header that is absent was withheld and not
  // merely unavailable.
  store.dispatch(BaseActions.setTokens({ access_token: 'secret', token_type: 'bearer' }));
  store.dispatch(BaseActions.setDeviceToken('device'));
  store.dispatch(BaseActions.setProfileInfo({ uid: 'a@b.example', cfId: '7001' }));
  setToken({ accessToken: 'legacy' });
  setAppLang('ZT');
});

const sentBy = async (call: Promise<unknown>) => {
  await call.catch(() => undefined);
  const request = requests.at(-1);
  if (!request) throw new Error('Nothing was sent');
  return request;
};

// The last URL contains `AppSchema`, so `baseUrlOf` gives it `APP_URL`, yet axios ignores the base
// for an absolute address. The decision about credentials must therefore look at the address
// itself.
it.each([
  ['its back end', `${AppSchema}/maintenance`, APP_URL, ['x-session-token', 'access-token', ...SECRETS.slice(3)]],
  ['the commerce platform', `${HybrisK7Schema}/products`, HYBRIS_K7_URL, SECRETS.slice(0, 3)],
  ['a path without a schema', '/cart', EnvConfig.HYBRISK7_API, SECRETS.slice(0, 2)],
  ['another site', `https://example.com${AppSchema}/x`, 'https://example.com', []],
])('sends credentials only to the servers that need them: %s', async (_, url, host, secrets) => {
  const { url: address, headers } = await sentBy(ApiClient.get(url));
  expect(address).toMatch(host);
  expect(SECRETS.filter((name) => headers.has(name))).toEqual(secrets);
  // The language is no credential, so even the other site receives it.
  expect(headers.get('accept-language')).toBe('ZT');
});

it('recognises another host in a protocol-relative URL', () => {
  expect(isOwnHost({ url: `//example.com${AppSchema}/x`, baseURL: APP_URL })).toBe(false);
});

it("uses cookies only for the shop's own servers", async () => {
  // With `stopHandle`, `completeRequest` is skipped and no base URL is set, so the address alone
  // decides.
  const usesCookies = async (url: string) =>
    (await handleRequest({ url, stopHandle: true, headers: new AxiosHeaders() })).withCredentials;
  expect([await usesCookies(`${APP_URL}/x`), await usesCookies('https://example.com/x')]).toEqual([true, false]);
});

// In the first row "+" becomes a space before "@#$" becomes "+"; the other way round, the new plus
// sign would be lost. "100%" is not valid URL encoding and must survive the decoding of express
// listings. "langoustine" contains "lang" but must not suppress the language parameter.
it.each([
  ['soy+milk @#$2', {}, 'soy milk +2'],
  ['100%', { deliveryMode: 'HomeExpressDelivery-zuvar' }, '100%'],
  ['A&B=../雞', {}, 'A&B=../雞'],
  ['langoustine', {}, 'langoustine'],
])('encodes the search text %s', async (query, more, text) => {
  const { url } = await sentBy(ApiClient.get(`${HybrisK7Schema}/products/search`, { params: { query, ...more } }));
  const { searchParams } = new URL(url);
  expect([searchParams.get('query'), searchParams.get('lang')]).toEqual([text, 'zh_hk']);
});

it('adds the language only if the URL has none', async () => {
  const { url } = await sentBy(ApiClient.get(`${HybrisK7Schema}/cms?fields=FULL&lang=en`, { params: { page: 0 } }));
  // `page` stays because 0 does not count as empty, and it is joined with "&" because the URL
  // already has a query.
  expect(url).toMatch(/\?fields=FULL&lang=en&page=0$/);
});

it('sends fields as a form, as JSON or encrypted, and never the call options', async () => {
  const fields = { a: 1, b: 'x y', empty: undefined };
  const bodyOf = async (call: Promise<unknown>) => (await sentBy(call)).text();
  const params = { ...fields, $config: { action: 'label' } };
  expect(await bodyOf(ApiClient.post(`${HybrisK7Schema}/x`, { params }))).toBe('a=1&b=x+y');
  expect(await bodyOf(ApiClient.json(`${HybrisK7Schema}/x`, { params }))).toBe('{"a":1,"b":"x y"}');
  // DELETE is given its fields as `params` too, but they travel in the body.
  expect(await bodyOf(ApiClient.delete(`${HybrisK7Schema}/x`, { params }))).toBe('{"a":1,"b":"x y"}');

  const encrypted = ApiClient.json(`${AppSchema}/x`, { params: { ...fields, $config: { encryption: true } } });
  const request = await sentBy(encrypted);
  const iv = request.headers.get('x-content-iv') ?? '';
  expect(CryptoUtils.decrypt(await request.text(), iv)).toEqual({ a: 1, b: 'x y' });
});

it('follows the configured hosts, but only if they are secure, and switches back', async () => {
  const hostOf = async (url: string) => new URL((await sentBy(ApiClient.get(url))).url).origin;
  onBuConfigChanged({ HYBRIS: { HYBRIS_DOMAIN: 'http://insecure.example', IS_ENABLE_API_GATEWAY: true } });
  expect(await hostOf(`${HybrisK7Schema}/x`)).toBe(HYBRIS_K7_URL);
  expect([await hostOf('/cart'), EnvConfig.HybrisSchema]).toEqual([APP_URL, expect.stringContaining('apiGateway')]);
  // Switches the gateway off again, since `beforeEach` does not reset the configuration for the
  // tests that follow.
  onBuConfigChanged({ HYBRIS: { IS_ENABLE_API_GATEWAY: false } });
  expect([await hostOf('/cart'), EnvConfig.HybrisSchema]).toEqual([HYBRIS_K7_URL, '']);
});

it('sends changes from a hidden page with `keepalive`, as long as they fit into the limit of browsers', async () => {
  vi.stubGlobal('document', { visibilityState: 'hidden' });
  onTestFinished(() => void vi.unstubAllGlobals());
  const send = (size: number) =>
    ApiClient.json(`${HybrisK7Schema}/x`, { text: 'x'.repeat(size) }).catch(() => undefined);
  await send(70_000);
  await Promise.all([send(40_000), send(40_000)]);
  await send(40_000);
  // 70,000 bytes exceed the limit of 65,536 alone. Of the two parallel calls, the first reserves
  // about 40,000, so the second no longer fits. Both have ended before the last call, which finds
  // the whole limit free again.
  expect(requests.map(({ keepalive }) => keepalive)).toEqual([false, true, false, true]);
});

it('does not wait for a bot sensor that never answers', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.spyOn(AkamaiBAP, 'getSensorData').mockImplementationOnce(() => {});
  // The expectation is attached before the clock moves; otherwise the rejection would occur with
  // nobody handling it.
  const isRejected = expect(getFreshSensorData()).rejects.toThrow('timed out');
  await vi.advanceTimersByTimeAsync(10_000);
  await isRejected;
});
