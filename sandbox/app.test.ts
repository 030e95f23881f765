/*
 * Checks the behaviour that the whole sandbox shares: languages, login, requested failures, access
 * from other origins and links between data files. Most tests call the two Hono servers in memory,
 * on one sandbox that is created at the top. The tests about connections start a sandbox of their
 * own with `serveSandbox`, because breaking or leaving a connection needs a real one, and they
 * close it at the end.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import settings from '../settings.json';
import { createSandbox } from './app';
import paths from './paths.json';
import { serveSandbox } from './serve';

const { app, commerce } = createSandbox();
const APP = '/rozoravo/zuvar/api/v1.0.0';
/**
 * `how` is written like a query string, for example `status=503&path=/buConfig`. An empty one asks
 * for no failure, which the language test relies on.
 */
const failureOptions = (how: string, language = 'EN') => ({
  headers: { 'X-Sandbox-Failure': how, 'Accept-Language': language },
});

it('answers in the requested language', async () => {
  const title = async (language: string) => {
    const body = (await (await app.request(`${APP}/maintenance`, failureOptions('', language))).json()) as {
      data: { title: string };
    };
    return body.data.title;
  };
  expect([await title('EN'), await title('ZT')]).toEqual(['We’ll be right back', '系統維護中']);
  // Translations take their language from the `lang` parameter, so this request needs no
  // `Accept-Language` header.
  const translations = await app.request(`${APP}/translation/general?bu=zuvar&lang=zuvar-zh-hk`);
  expect(await translations.json()).toMatchObject({
    data: { 'zuvar-zh-hk': { shelfEmpty: expect.stringContaining('貨架') as string } },
  });
});

it.each([
  ['a guest with the right secret', settings.clientSecret, 200, { token_type: 'bearer' }],
  ['a wrong secret', 'guess', 401, { error: 'invalid_client' }],
])('returns a token or an error for %s', async (_, secret, status, body) => {
  const form = new URLSearchParams({
    client_id: 'app_android',
    client_secret: secret,
    grant_type: 'client_credentials',
  });
  const answer = await commerce.request('/authorizationserver/oauth/token', { method: 'POST', body: form });
  expect(answer.status).toBe(status);
  expect(await answer.json()).toMatchObject(body);
});

it('fails as requested, and only for the requested path', async () => {
  const get = (how: string) => app.request(`${APP}/maintenance`, failureOptions(how));
  expect((await get('status=503')).status).toBe(503);
  // The request is for `/maintenance`, which the given path doesn't match, so the normal answer
  // has to come through.
  expect((await get('status=503&path=/buConfig')).status).toBe(200);
  expect(await (await get('code=E110001')).json()).toMatchObject({ errorCode: 'E110001' });
  // No route has the path `/any`. The failure is still returned, because the middleware answers
  // before routes are looked at, and it has the commerce platform's form: a list of errors instead
  // of one `errorCode`.
  expect(await (await commerce.request('/any', failureOptions('code=E110001'))).json()).toMatchObject({
    errors: [{ msgCode: 'E110001' }],
  });
  // There is no connection to break in memory, so the request itself has to reject, with the
  // message that a real `fetch` gives.
  await expect(get('lost=1')).rejects.toThrow('fetch failed');
});

it('only uses paths that the bundler proxies during development', () => {
  // The first part of a path may be a set of alternatives: "/:lang{en|zh-hk}/chat".
  const firstParts = app.routes.flatMap(({ path }) => /^\/(?::\w+\{)?([\w|-]+)/.exec(path)?.[1]?.split('|') ?? []);
  expect(firstParts.filter((part) => !paths.includes(part))).toEqual([]);
});

it('has every page that its data links to', async () => {
  // The folder is relative to the working directory, so the tests have to be run from the
  // directory that contains `sandbox`.
  const files = readdirSync('sandbox', { recursive: true, encoding: 'utf8' }).filter((name) => name.endsWith('.json'));
  const texts = files.map((name) => readFileSync(`sandbox/${name}`, 'utf8')).join('');
  const pages = [...new Set(texts.match(/\/(en|zh-hk)\/pages\/[\w-]+/g))];
  const found = await Promise.all(pages.map(async (page) => ({ page, status: (await commerce.request(page)).status })));
  // Without this, a pattern that no longer matches anything would let the next check pass on an
  // empty list.
  expect(pages.length).toBeGreaterThan(0);
  expect(found.filter(({ status }) => status !== 200)).toEqual([]);
});

it('breaks real connections, and listens on two consecutive ports', async () => {
  // Port 0 lets the system choose a free port, so the actual one is read from the returned URL.
  // The commerce platform is on the next port.
  const { url, close } = await serveSandbox({ port: 0 });
  const { port } = new URL(url);
  for (const how of ['lost=1', 'lost=after'])
    await expect(fetch(`${url}${APP}/maintenance`, failureOptions(how))).rejects.toThrow('fetch failed');
  const second = await fetch(`http://localhost:${Number(port) + 1}/any`, { headers: { Origin: url } });
  expect([second.status, second.headers.get('access-control-allow-origin')]).toEqual([404, url]);
  close();
});

// The app's port is one below the commerce platform's, so 8080 may read from 8081 but not the
// other way round. The origin `null` has no port, and the row with port 81 makes sure that it
// isn't taken for the default port 80.
it.each([
  ['the app', 'http://localhost:8080', 'http://localhost:8081', true],
  ['the app under another host name', 'http://192.168.1.5:8080', 'http://localhost:8081', true],
  ['the app on port 80', 'http://localhost', 'http://localhost:81', true],
  ['a web page', 'http://localhost:8081', 'http://localhost:8080', false],
  ['a frame without an origin', 'null', 'http://localhost:8081', false],
  ['a frame without an origin, on port 80', 'null', 'http://localhost:81', false],
])('lets only the app read responses: %s', async (_, origin, server, isAllowed) => {
  // The commerce platform's addresses in the table end in 1 (8081 and 81), and the app's own
  // server is on 8080. A new row has to keep to this.
  const host = server.endsWith('1') ? commerce : app;
  const { headers } = await host.request(`${server}/any`, { headers: { Origin: origin } });
  expect(headers.get('access-control-allow-origin')).toBe(isAllowed ? origin : null);
});

it('completes a slow request even after the client has disconnected', async () => {
  const { url, close } = await serveSandbox({ port: 0 });
  const carts = `http://localhost:${Number(new URL(url).port) + 1}/api/v2/zuvar/users/anonymous/carts`;
  const { guid } = (await (await fetch(carts, { method: 'POST', body: '{}' })).json()) as { guid: string };
  const body = JSON.stringify({ orderEntries: [{ product: { code: 'BP_301000' }, quantity: 1 }] });
  const headers = { 'Content-Type': 'application/json', 'X-Sandbox-Failure': 'delay=200' };
  // The client gives up after 100 ms, while the server waits for 200 ms before it goes on. The
  // item is therefore added after the client has left, and the count has to be polled until it
  // changes from 0 to 1.
  const signal = AbortSignal.timeout(100);
  await expect(fetch(`${carts}/${guid}/entries/batch`, { method: 'POST', body, headers, signal })).rejects.toThrow();
  const count = async () =>
    ((await (await fetch(`${carts}/${guid}`)).json()) as { totalUnitCount: number }).totalUnitCount;
  await expect.poll(count).toBe(1);
  close();
});
