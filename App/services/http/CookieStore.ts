import { EnvConfig } from '@/config/EnvConfig';
import { cookieJar } from '@/platform/cookies';
import { DeviceStore } from '@/platform/storage';
import { readSecret, saveSecret } from '@/utils/readStoredJson';
import type { ApiResponse } from './options';

const KEY = '__cookie__';
const COOKIE_NAME = 'JSESSIONID';
const LEGACY_PATH = '/rest/v1/hybris';

/** The session ID last written to the cookie jar for each back end. */
const writtenCookies: Record<string, string> = {};
/** The commerce platform's latest session cookie, in the format of a regular expression match. */
export let tempCookie: unknown = {};

export async function recoverCookie() {
  tempCookie = (await readSecret(KEY)) ?? {};
}

function backEndOf(url: string, baseUrl: string): [kind: string, path: string] | undefined {
  if (url.startsWith(EnvConfig.AppSchema)) return ['azure', EnvConfig.AppSchema];
  if (url.startsWith(EnvConfig.WpSchema)) return ['cms', EnvConfig.WpSchema];
  return (baseUrl + url).includes(LEGACY_PATH) ? ['hybris', LEGACY_PATH] : undefined;
}

async function applyCookie(kind: string, baseUrl: string, path: string, value: string) {
  writtenCookies[kind] = value;
  try {
    await cookieJar.set(baseUrl, { name: COOKIE_NAME, path, value });
  } catch {
    writtenCookies[kind] = '';
  }
}

/** Saves each back end's session cookie. Errors are ignored, so that they don't affect the caller. */
export async function writeCookie({ headers, config }: ApiResponse, baseUrl = '') {
  const session = /JSESSIONID=([\dA-Fa-z.-]+)/.exec(String(headers['set-cookie'] ?? ''));
  if (!session) return;
  const [text, id = ''] = session;
  if (baseUrl === EnvConfig.HYBRIS_K7_URL) {
    tempCookie = [text, text];
    await saveSecret(KEY, tempCookie).catch(() => undefined);
    return;
  }
  const [kind, path] = backEndOf(config.url ?? '', baseUrl) ?? [];
  if (kind && path && writtenCookies[kind] !== id) await applyCookie(kind, baseUrl, path, id);
}

export async function clearHybrisCookie() {
  await applyCookie('hybris', EnvConfig.BASE_URL, LEGACY_PATH, '-');
  writtenCookies.hybris = '';
  tempCookie = {};
  await DeviceStore.removeItem(KEY).catch(() => undefined);
}

/** Removes all that web pages in the app have stored, because they may recognise the member by it. */
export const clearCookie = () => cookieJar.clear().catch(() => undefined);
