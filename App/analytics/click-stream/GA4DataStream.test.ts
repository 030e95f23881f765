import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { configuration } from '../../../sandbox/base/data.json';
// Each test restarts the app. Importing it once beforehand keeps the tests within their time limit on a busy computer.
import '@/store';
import { fakeTime } from '../../../tests/fakeTime';
import '../../../tests/sandbox';

interface Row {
  event_name: string;
  event_date: string;
  user_id: string | null;
  items: unknown[];
  event_params: { key: string; value: Record<string, unknown> }[];
}

/** Restarts the app with these changes to the configuration. */
async function startApp(changes: Readonly<Record<string, string | boolean>> = {}) {
  vi.resetModules();
  const { openSandbox } = await import('../../../tests/sandbox');
  const shop = openSandbox();
  const { store } = await import('@/store');
  const { default: BaseActions } = await import('@/store/base/slice');
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { ...configuration.config, ...changes } }));
  const { GA4DataStream } = await import('./GA4DataStream');

  const requestsTo = (path: string) => shop.requests.filter(({ url }) => url.endsWith(path));
  return {
    shop,
    advanceTime: fakeTime({ isCalm: true }, shop.settle).pass,
    stream: GA4DataStream,
    calls: () => shop.requests.length,
    tokens: () => requestsTo('/token').length,
    batches: () =>
      Promise.all(requestsTo('/click-stream/events').map((request) => request.clone().json() as Promise<Row[]>)),
  };
}

beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] }));
afterEach(() => void vi.useRealTimers());

it.each([
  ['it is switched off', { ENABLE_MOBILE_CLICK_STREAM: false }],
  ['no client ID is configured', { MOBILE_CLICK_STREAM_CDC_TOKEN_API_CLIENT_ID: '' }],
])('sends nothing while %s', async (_, changes) => {
  const { advanceTime, stream, calls } = await startApp(changes);
  stream.logEvent('search');
  await advanceTime(60_000);
  expect(calls()).toBe(0);
});

it('sends queued events in the format of an analytics export', async () => {
  vi.setSystemTime(new Date(2026, 7, 5, 23, 59, 59));
  const { advanceTime, stream, batches } = await startApp();
  stream.logEvent('screen_view', { screen_name: 'cart', screen_class: 'cart page', page_type: 'x' });
  const item = { item_id: '101', quantity: 2 };
  stream.logEvent('view_cart', {
    items: [{ ...item, index: '0' }, item],
    whole: 3,
    part: 2.5,
    text: '3',
    yes: true,
    customer_id: '7001',
  });
  stream.logEvent('app_open');
  await advanceTime(3000);

  const [[page, cart, ...more] = []] = await batches();
  const valuesOf = (row?: Row) =>
    row?.event_params.map(({ key, value }) => [key, Object.entries(value).find(([, one]) => one !== null)]);
  expect([page?.event_name, page?.event_date, more]).toEqual(['page_view', '20260805', []]);
  expect(valuesOf(page)).toEqual([
    ['source', undefined],
    ['medium', undefined],
    ['page_referrer', undefined],
    ['campaign', undefined],
    ['page_location', ['string_value', 'cart']],
    ['page_title', ['string_value', 'cart']],
    ['content_group', ['string_value', 'cart page']],
    ['environment', undefined],
  ]);
  expect(valuesOf(cart)).toEqual([
    ['whole', ['int_value', 3]],
    ['part', ['float_value', 2.5]],
    ['text', ['string_value', '3']],
    ['yes', undefined],
  ]);
  expect(cart?.items).toMatchObject([
    { item_id: '101', quantity: 2, index: 0, price: null },
    { item_id: '101', index: null },
  ]);
});

it('requests a new token once when the old one has expired', async () => {
  const { shop, advanceTime, stream, tokens, batches } = await startApp();
  stream.logEvent('search');
  await advanceTime(3000);
  shop.failure = 'status=401&path=/events';
  stream.logEvent('share');
  await advanceTime(60_000);
  expect((await batches()).map(([row]) => row?.event_name)).toEqual(['search', 'share', 'share']);
  expect(tokens()).toBe(2);
});

it('keeps the newest events while there is no token', async () => {
  const { shop, advanceTime, stream, batches } = await startApp();
  shop.failure = 'status=500';
  for (let i = 0; i < 600; i += 1) stream.logEvent('search', { search_term: String(i) });
  await advanceTime(10_000);
  shop.failure = '';
  await advanceTime(3000);
  const [batch = []] = await batches();
  expect([batch.length, batch.at(-1)?.event_params[0]?.value.string_value]).toEqual([500, '599']);
});

it('holds events back after a sign-up until they can be attributed to the member', async () => {
  const { advanceTime, stream, batches } = await startApp();
  stream.setUserProperties({ customer_id: null });
  stream.logEvent('sign_up');
  await advanceTime(9000);
  expect(await batches()).toEqual([]);
  stream.setUserProperties({ customer_id: '7001' });
  await advanceTime(3000);
  expect(await batches()).toMatchObject([[{ event_name: 'sign_up', user_id: '7001' }]]);
});

it('does not attribute the last events of a member to the next one', async () => {
  const { advanceTime, stream, batches } = await startApp();
  stream.setUserProperties({ customer_id: '7001' });
  stream.logEvent('purchase');
  stream.setUserProperties({ customer_id: null });
  stream.logEvent('search');
  stream.setUserProperties({ customer_id: '7002' });
  await advanceTime(3000);
  expect((await batches()).flat().map(({ event_name, user_id }) => [event_name, user_id])).toEqual([
    ['purchase', '7001'],
    ['search', '7002'],
  ]);
});
