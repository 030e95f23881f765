import { vi } from 'vitest';
import { trackOmgukRequest } from '@/analytics/affiliate/AffiliateTracking';
import { analyticsHttp } from '@/analytics/click-stream/analyticsHttp';
import { EnvConfig } from '@/config/EnvConfig';
import { authorizationClient } from '@/services/authorization/AuthorizationServerApi';
import { materialRequest } from '@/services/home/materialRequest';
import { unloggedHttp, http } from '@/services/http/ApiClient';
import { connectResponseHandlers } from '@/store/answers';
import { createSandbox } from '../sandbox/app';

const STEP = 10;
const QUIET = 300;
const PATIENCE = 1000;

/**
 * Connects the app's HTTP clients to a sandbox in the same process, and records their requests. Call it once per test
 * file: after a second call, answers are processed twice, and requests fail.
 */
export function openSandbox() {
  const opened = { ...createSandbox(), requests: [] as Request[], failure: '', rest, finish, settle, hold };
  let [sent, answered] = [0, 0];
  /**
   * Resolves when all requests are answered, including those that are just being sent. Gives up after a while: answers
   * that waited for the fake timers of an earlier test never come.
   */
  async function finish() {
    let left = PATIENCE;
    do {
      await new Promise((resolve) => setTimeout(resolve, STEP));
      left -= STEP;
    } while (answered !== sent && left > 0);
  }
  /** Like `finish`, but takes no time on a fake clock, and waits for every answer. */
  async function settle() {
    // The app reads an answer, and sends what depends on it, within a few ticks.
    for (let idle = 0; idle < 10; idle = answered === sent ? idle + 1 : 0)
      await new Promise((resolve) => setImmediate(resolve));
  }
  /** Resolves when all requests are answered and no new ones have followed for a while, however slow the machine is. */
  async function rest() {
    let before: number;
    do {
      before = answered;
      // Many short timeouts: if the machine freezes for a moment, only one of them expires, not all.
      for (let waited = 0; waited < QUIET; waited += STEP) await new Promise((resolve) => setTimeout(resolve, STEP));
      await vi.dynamicImportSettled();
    } while (answered !== before || answered !== sent);
  }
  const held = new Map<string, Promise<void>>();
  /** Holds back requests whose URL contains this text, until the returned function is called. */
  function hold(text: string) {
    let release = () => {};
    held.set(text, new Promise((resolve) => (release = resolve)));
    return release;
  }
  const fetchFromShop = async (input: string | URL | Request, init?: RequestInit) => {
    const request = new Request(input, init);
    sent += 1;
    opened.requests.push(request.clone());
    // The failure that the test asks for, until it is changed.
    if (opened.failure) request.headers.set('X-Sandbox-Failure', opened.failure);
    const host = request.url.startsWith(EnvConfig.APP_URL) ? opened.app : opened.commerce;
    try {
      for (const [text, released] of held) if (request.url.includes(text)) await released;
      return await host.fetch(request);
    } finally {
      answered += 1;
    }
  };
  connectResponseHandlers();
  for (const client of [http, unloggedHttp, authorizationClient, analyticsHttp, trackOmgukRequest, materialRequest])
    Object.assign(client.defaults, { adapter: 'fetch', env: { fetch: fetchFromShop } });
  return opened;
}
