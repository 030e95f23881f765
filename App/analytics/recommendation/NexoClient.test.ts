/*
 * Drives the tracking and recommendation calls against a sandbox that records requests and can be
 * told to fail, with timers moved by hand. Tracking tests report events, advance the clock past
 * the batch period and read the records from the request bodies. The client keeps its waiting
 * records between tests, so each tracking test advances far enough to send all it has reported.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import type { BuConfig } from '@/services/base/records';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { fakeTime } from '../../../tests/fakeTime';
import { openSandbox } from '../../../tests/sandbox';
import { NexoClient } from './NexoClient';

const shop = openSandbox();
const { pass: advanceTime } = fakeTime({ isCalm: true }, shop.settle);
/**
 * The client reads its settings from the store on each call, so a new configuration applies to the
 * next request.
 */
const configure = (config: BuConfig = {}) => store.dispatch(BaseActions.getBuConfigFromCmsSuccess(config));

interface Batch {
  records: Readonly<Record<string, unknown>>[];
}
/**
 * A request body can be read only once. The clone leaves the recorded request readable for later
 * checks in the same test.
 */
const batches = () => Promise.all(shop.requests.map((request) => request.clone().json() as Promise<Batch>));
/**
 * Gives one string per request, so a batch with the orders a, b, c and d becomes "abcd".
 */
const orderNumbers = async () =>
  (await batches()).map(({ records }) =>
    records.map(({ checkOutAction }) => (checkOutAction as { orderNumber: string }).orderNumber).join(''),
  );
const report = (orders: string) => orders.split('').forEach((order) => NexoClient.postNexoCheckoutStart(order));

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  // The array is emptied in place because the sandbox keeps adding to this same one.
  shop.requests.length = 0;
  shop.failure = '';
  configure();
});
afterEach(() => void vi.useRealTimers());

it('sends records in batches of five, or fewer after ten seconds, each of them once', async () => {
  report('abcd');
  await advanceTime(9999);
  expect(await orderNumbers()).toEqual([]);
  await advanceTime(1);
  // Some arrive while others are still being sent.
  report('efghijk');
  // The fifth waiting record, "i", has already sent "efghi" at once. Only "jk" still needs the
  // full ten seconds.
  await advanceTime(10_000);
  expect(await orderNumbers()).toEqual(['abcd', 'efghi', 'jk']);
  expect(shop.requests[0]?.headers.get('apikey')).toBe(EnvConfig.VELTRA_API_KEY);
});

// A batch that is switched off or refused still counts as done, and only a lost request runs the
// failure callback. An empty API key counts as configured, so the built-in key does not replace
// it.
it.each([
  ['switched off', '', { NEXO: { VELTRA_EVENT_ENABLE: false } }, 'done', 0],
  ['refused', 'status=500', {}, 'done', 1],
  ['refused without an API key', 'code=E1', { NEXO: { VELTRA_API_KEY: '' } }, 'done', 1],
  ['lost', 'lost=1', {}, 'failed', 1],
])('drops a batch that is %s', async (_, failure, config, outcome, calls) => {
  vi.spyOn(console, 'error').mockReturnValue();
  configure(config);
  shop.failure = failure;
  const listener = vi.fn();
  NexoClient.postNexoCustomerLogin(
    '',
    () => listener('done'),
    () => listener('failed'),
  );
  // Six batch periods would be enough for a repeated attempt to show up in the number of requests.
  await advanceTime(60_000);
  expect(listener.mock.calls).toEqual([[outcome]]);
  expect(shop.requests).toHaveLength(calls);
});

it('reports products together that are shown within ten seconds', async () => {
  const shown = (...codes: string[]) => codes.map((code) => ({ item: { code } }));
  NexoClient.postNexoProductImpression(shown('1', '2', '3'), { recommendation_id: 'first' });
  await advanceTime(5000);
  NexoClient.postNexoProductImpression(shown('4', '5'), { recommendation_id: 'second' });
  // The first call starts a ten-second wait that the second, at five seconds, does not extend. The
  // joint record then waits ten more seconds in the queue, so it is sent at 20 seconds.
  await advanceTime(15_000);
  const [{ records } = { records: [] }] = await batches();
  expect(records).toMatchObject([
    {
      event: 'ProductImpressionEvent',
      recommend: { recommendationId: 'second' },
      productImpression: { impressions: [0, 1, 2, 3, 4].map((i) => ({ positionIndex: i, id: String(i + 1) })) },
    },
  ]);
});

// The path is compared with regard to case, so "pmland" does not make the title a campaign.
it.each([
  ['/c/PMLAND-9', 'Sale'],
  ['/c/pmland-9', ''],
])('reports a banner that links to "%s" with the campaign "%s"', async (targetPath, campaign) => {
  NexoClient.postNexoClickBannerEvent({ targetPath, title: 'Sale' });
  await advanceTime(10_000);
  expect(await batches()).toMatchObject([
    { records: [{ clickAction: { banner: { campaign, promotionNumber: campaign } } }] },
  ]);
});

// A configured path may be a whole URL or contain another version, and both end up below /ai/v3/.
// The last case keeps ":categoryId" because the purchase request fills in only ":categoryCode" and
// the site ID.
it.each([
  [() => NexoClient.requestTop10BrowseProduct(), {}, 'prodrecomm/browsed/zuvar/category/1'],
  [
    () => NexoClient.requestTop10BrowseProduct('04'),
    { VELTRA_TOP_10_BROWSE_PRODUCT_PATH: 'https://x.example/ai/v2/seen/:baseSiteId/:categoryId' },
    'seen/zuvar/04',
  ],
  [
    () => NexoClient.requestTop10PurchaseProduct('04'),
    { TOP10_PURCHASE_PRODUCT: 'prodrecomm/v1/bought/:categoryId/:categoryCode' },
    'prodrecomm/bought/:categoryId/04',
  ],
])('uses the configured or built-in path: %#', async (ask, NEXO, path) => {
  configure({ NEXO });
  await ask();
  expect(shop.requests.map(({ url }) => url)).toEqual([`${EnvConfig.APP_URL}/ai/v3/${path}`]);
});

it('loads recommendations, or nothing if the service refuses', async () => {
  const memberNumber = '7001000004';
  store.dispatch(BaseActions.setProfileInfo({ uid: '1', loyaltyInformation: { memberNumber } }));
  store.dispatch(BaseActions.setVeltraToken('hash'));
  const { products } = (await NexoClient.requestInspiredByYourBrowsingProduct()) ?? {};
  expect(products).toHaveLength(10);
  expect((await NexoClient.requestImageSearch('aGk='))?.top_10_similar_product_code).toHaveLength(10);
  // One method passes its fields directly and the other inside "params", yet both bodies must
  // arrive as flat fields.
  expect(await Promise.all(shop.requests.map((request) => request.json()))).toEqual([
    { memberNumber, category_code: '04000000', 'X-JWT-HASH': 'hash' },
    { base64imgcode: 'aGk=', 'X-JWT-HASH': 'hash' },
  ]);
  shop.failure = 'status=503';
  expect(await NexoClient.getRecentlyView()).toBeUndefined();
});
