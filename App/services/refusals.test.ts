import { expect, it } from 'vitest';
import '@/store';
import { connectResponseHandlers } from '@/store/answers';
import { unloggedHttp, http } from './http/ApiClient';

const modules = import.meta.glob<Record<string, object>>('./**/*Api.ts', { eager: true });
const calls = Object.values(modules).flatMap((module) =>
  Object.entries(module).flatMap(([name, api]) => (/^[A-Z]\w+Api$/.test(name) ? Object.entries(api) : [])),
);

/** Can be passed for every argument: a string, an object or a list. */
const anything: unknown = new Proxy(() => undefined, {
  get: (_, name) => (name === Symbol.toPrimitive ? () => 'x' : name === 'then' ? undefined : anything),
  apply: () => anything,
});

/**
 * These calls resolve after a refusal: a failed add resolves to its error, and a payment page reports its result in its
 * URL.
 */
const KNOWING = ['addToCart', 'applePayCheckout'];

it('rejects whenever the server refuses, in every API', async () => {
  connectResponseHandlers();
  let requestCount = 0;
  for (const { defaults } of [http, unloggedHttp])
    defaults.adapter = async (config) => {
      requestCount += 1;
      return { config, data: { result: 'failure' }, status: 200, statusText: '', headers: {} };
    };
  const answered: string[] = [];
  for (const [name, call] of calls) {
    const before = requestCount;
    if (typeof call !== 'function') continue;
    const answer = async () => (call as (...args: unknown[]) => unknown)(...Array<unknown>(5).fill(anything));
    await answer().then(
      () => requestCount > before && answered.push(name),
      () => undefined,
    );
  }
  expect(requestCount).toBeGreaterThan(200);
  expect(answered).toEqual(KNOWING);
});
