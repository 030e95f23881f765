/*
 * Plays a scripted shopping trip through the event loggers and compares it with what two receivers
 * got: the recorded calls to Firebase Analytics and the batches posted to the shop's own
 * collector. The table `trip` is both script and expectation, and `story` flattens its expected
 * events into one ordered list. The rows depend on their order, because later calls name no list
 * and must be attributed to the one an earlier row reported. A second test plays the same trip
 * while both receivers fail.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { configuration } from '../../sandbox/base/data.json';
import { findProduct } from '../../sandbox/product/catalogue';
import { productRecord } from '../../sandbox/product/record';
import { openSandbox } from '../../tests/sandbox';
import { createMmkvProductLogger } from './attribution/MmkvProductLogger';
import { FAClient } from './client/FAClient';
import { FAEventLogger } from './events/FAEventLogger';
import { productEvents } from './events/productEvents';
import { setMmkvStorageLogger } from './mmkvStorageLogger';

const shop = openSandbox();

/**
 * An unknown code fails here, by name, instead of surfacing later as a puzzling mismatch of
 * events.
 */
const fromShelf = (code: string) => {
  const product = findProduct(code);
  if (!product) throw new Error(`The shop does not sell ${code}`);
  return productRecord(product, 'EN');
};
const cakes = fromShelf('BP_603701');
const chips = fromShelf('BP_601041');
/**
 * The expected list ids follow from these arguments: the section "Sweets" appears as plp_sweets,
 * and the search term "chips" as search_chips.
 */
const shelf = FAEventLogger.getGeneralItemListData('plp', { section: 'Sweets' });
const search = FAEventLogger.getGeneralItemListData('searchResultPage', { searchTerm: 'chips' });
/**
 * The total is the sum of the entries, 179.8 + 23.9 = 203.7. The entries carry no list, so the
 * lists expected for the cart, the checkout and the purchase can only come from earlier in the
 * trip.
 */
const cart = {
  entries: [
    { product: cakes, quantity: 2, totalPrice: { value: 179.8 } },
    { product: chips, quantity: 1, totalPrice: { value: 23.9 } },
  ],
  totalPrice: { value: 203.7, currencyIso: 'HKD' },
  amountToPay: { value: 203.7, currencyIso: 'HKD' },
};

/** The shopper's actions, the calls that report them, and the expected events with the lists they are attributed to. */
const trip: [deed: string, report: () => void, ...events: [name: string, ...lists: string[]][]][] = [
  ['opens the app', () => FAEventLogger.sentAppOpen(), ['app_open']],
  [
    'looks along a shelf',
    () => FAEventLogger.sendGeneralViewItemListEventLog({ ...shelf, products: [chips, cakes] }),
    ['view_item_list', 'plp_sweets'],
  ],
  [
    'picks up the cakes',
    () => productEvents().didSelectProducts(cakes, shelf, { index: 1 }),
    ['select_item', 'plp_sweets'],
  ],
  ['reads the label', () => productEvents().didViewProducts(cakes), ['view_item', 'plp_sweets']],
  ['takes two', () => productEvents().didAddToCartEvent(cakes, 2, 1, undefined, true), ['add_to_cart', 'plp_sweets']],
  [
    'searches for chips and takes some at once',
    () => productEvents().didAddToCartEvent(chips, 1, 0, search),
    ['select_item', 'search_chips'],
    ['add_to_cart', 'search_chips'],
  ],
  ['checks the cart', () => productEvents().didViewCart(cart), ['view_cart', 'plp_sweets', 'search_chips']],
  [
    'goes to the checkout',
    () => productEvents().didBeginToCheckoutWithProducts(cart),
    ['begin_checkout', 'plp_sweets', 'search_chips'],
  ],
  [
    'pays',
    () => productEvents().didPurchaseProducts({ ...cart, displayCode: '1001' }),
    ['purchase', 'plp_sweets', 'search_chips'],
  ],
];
/**
 * Nine rows give ten events, because taking the chips straight from the search also counts as
 * selecting them.
 */
const story = trip.flatMap(([, , ...events]) => events);

interface Reported {
  item_list_id?: string;
  items?: readonly { item_list_id?: string }[];
}
/**
 * A list named on the event itself takes precedence over those of its items. An item without a
 * list yields undefined instead of being skipped, so a lost attribution shows up in the
 * comparison.
 */
const listsOf = ({ item_list_id, items = [] }: Reported) =>
  item_list_id ? [item_list_id] : items.map((item) => item.item_list_id);

/** The events that the analytics service has received. */
const reports = () =>
  recorder
    .list('Firebase Analytics')
    .filter(({ call }) => !call.startsWith('set'))
    .map(({ call, details: [params] }) => [call, ...listsOf(params as Reported)]);

/** The events that the shop's own collector has received. */
async function collectedEvents() {
  const posts = shop.requests.filter(({ url }) => url.endsWith('/click-stream/events'));
  // A request's body can be read only once, and the test collects the events repeatedly, so each
  // reading works on a clone.
  const batches = await Promise.all(posts.map((request) => request.clone().json() as Promise<Row[]>));
  return batches.flat().map(({ event_name, event_params, items }) => {
    // The collector receives the list as one entry among key-value parameters. Lifting it out
    // gives both receivers' events the same shape.
    const list = event_params.find(({ key }) => key === 'item_list_id')?.value.string_value;
    return [event_name, ...listsOf({ item_list_id: list, items })];
  });
}
interface Row {
  event_name: string;
  event_params: { key: string; value: { string_value?: string } }[];
  items: { item_list_id?: string }[];
}

beforeEach(async () => {
  vi.useFakeTimers();
  setMmkvStorageLogger(createMmkvProductLogger());
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess(configuration));
  await FAClient.initUserProperty();
  // Clearing comes last, so that calls made by the setup itself don't count as reports.
  recorder.clear();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('reports a shopping trip once, in order, with the list in which each product was found', async () => {
  for (const [, report] of trip) report();
  // Nothing is awaited between the loop and this check, so Firebase must have been called
  // synchronously.
  expect(reports()).toEqual(story);

  // The opening of the app is expected at Firebase only, not at the collector.
  const known = story.filter(([name]) => name !== 'app_open');
  await vi.advanceTimersByTimeAsync(3000);
  await vi.waitFor(async () => expect(await collectedEvents()).toEqual(known));
  // Another minute must add nothing. The whole list is compared, so a batch that was sent twice
  // would fail the test.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await collectedEvents()).toEqual(known);
});

it('does not affect its callers if the reports cannot be delivered', async () => {
  const complaints = vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(FirebaseAnalytics, 'logEvent').mockRejectedValue(new Error('no service'));
  shop.failure = 'lost=1';
  // Expecting undefined also rules out a returned promise, whose rejection the caller would have
  // to handle.
  for (const [, report] of trip) expect(report()).toBeUndefined();
  await vi.advanceTimersByTimeAsync(10_000);
  // There is exactly one logged error per event of the story, ten in all.
  expect(complaints).toHaveBeenCalledTimes(story.length);
});
