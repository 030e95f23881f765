/*
 * Checks the events as they reach the recorded Firebase Analytics calls, along with the product
 * facts and list names they are built from. The tests go through FAEventLogger, while the cart,
 * the route and the remembered list come from the real store. `sentBy` runs an action and returns
 * what it sent, so expectations cover event names, their order and their parameters. Several tests
 * guard against sending secrets, such as voucher codes and tokens.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { recorder } from '@/platform/recorder';
import { materialRequest } from '@/services/home/materialRequest';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { FAClient } from '../client/FAClient';
import { getAnalyticsParameters } from '../facts/product';
import { FAEventLogger } from './FAEventLogger';
import { logError } from './logError';
import { callWhenMaterialFullScreenAdOnclick, callWhenMaterialFullScreenAdShow } from './promotions';

/** The events that `report` sends, each with its parameters. */
function sentBy(report: () => void) {
  // Clearing first limits the result to this report. The list is read straight afterwards, so only
  // events sent synchronously are seen; calls starting with 'set' are dropped because they are not
  // events.
  recorder.clear();
  report();
  return recorder
    .list('Firebase Analytics')
    .filter(({ call }) => !call.startsWith('set'))
    .map(({ call, details: [params] }) => [call, params] as [string, Record<string, unknown>]);
}
/**
 * Looks at the first event only, and gives undefined when nothing was sent.
 */
const itemsIn = (report: () => void) => sentBy(report)[0]?.[1].items;

const money = (value: number) => ({ value, currencyIso: 'HKD' });
/**
 * The prefixed code shows which events strip 'BP_', and the two category names show that gtmName
 * is the one reported.
 */
const tea = {
  code: 'BP_101',
  name: 'Green Tea',
  masterBrand: { name: 'Leafmoor' },
  price: money(30),
  categoryNameLevels: [{ level: 1, name: '飲品', gtmName: 'Drinks' }],
};

// Emptying the cart keeps one test's shopping mode and entries out of the next. The remembered
// list is not reset here.
beforeEach(async () => {
  await FAClient.initUserProperty();
  store.dispatch(CartActions.setCurrentCart({}));
});

describe('a product', () => {
  // The rows fix the price rules. A mark-down from 30 to 25 gives the price 25 and a discount of
  // 5, but a mark-down price of 35 gives no negative discount. A flash sale at 20 changes only the
  // discount, to 10, and the price stays 30. With a zuduPrice of 0 the mark-down is ignored, while
  // basePriceWithDiscount is used.
  it.each([
    [
      { zuduPrice: money(30), zuduMarkDownPrice: money(25) },
      { productPrice: 25, oldPrice: 30, discount: 5 },
    ],
    [
      { zuduPrice: money(30), zuduMarkDownPrice: money(35) },
      { productPrice: 35, discount: 0 },
    ],
    [
      { zuduPrice: money(30), flashSalePrice: { flashSalePriceData: money(20) } },
      { productPrice: 30, discount: 10 },
    ],
    [
      { zuduPrice: money(30), zuduMarkDownPrice: money(30), flashSalePrice: { flashSalePriceData: money(20) } },
      { productPrice: 30, discount: 10 },
    ],
    [{ zuduPrice: money(0), zuduMarkDownPrice: money(25) }, { productPrice: 0 }],
    [{ zuduPrice: money(0), basePriceWithDiscount: money(9) }, { productPrice: 9 }],
    [
      { zuduOldPrice: money(12), price: money(10) },
      { productPrice: 12, currency: 'HKD' },
    ],
    [undefined, { productPrice: 0, productName: '', item_brand: '', promotion_id: '' }],
  ])('with %o has the prices %o', (product, parameters) => {
    expect(getAnalyticsParameters(product)).toMatchObject(parameters);
  });

  it('has its categories, its promotion and whether it is advertised', () => {
    // The date part of the start becomes the prefix of promotion_id: '20260801_2 for 1'.
    const promoted = { promotionFirstTag: '2 for 1', promotionFirstTagStartDate: '2026-08-01T00:00:00+0800' };
    // A function, so that the facts are derived again after the advertised items are registered
    // below. The name of 150 characters must come back cut to 100.
    const parameters = () => getAnalyticsParameters({ ...tea, ...promoted, name: 'x'.repeat(150) });
    expect(parameters()).toMatchObject({
      productId: 'BP_101',
      productName: 'x'.repeat(100),
      item_category: 'Drinks',
      item_category2: 'not set',
      item_category5: 'general',
      promotion_id: '20260801_2 for 1',
    });
    // Codes are found both inside `bid` and directly on a seat. The registered '101' has to match
    // the product 'BP_101'.
    FAEventLogger.rememberVantroItems({ seats: [{ bid: { item_codes: ['101'] } }, { item_codes: ['102'] }] });
    expect(parameters().item_category5).toBe('vantro');
  });
});

// A fourth category name without a code of its own ends up in the id as well, giving
// 'plp_a_b_c_D'; an empty one is dropped without a trailing underscore. A source may also produce
// empty names, as 'recentlyview' does.
it.each([
  [
    'subCategory',
    { categoryCodes: ['a', 'b', 'c'], categoryNames: ['A', 'B', 'C', 'D'] },
    'plp_a_b_c_D',
    'plp_A_B_C_D',
  ],
  ['subCategory', { categoryCodes: ['a', 'b', 'c'], categoryNames: ['A', 'B', 'C', ''] }, 'plp_a_b_c', 'plp_A_B_C'],
  ['homepage', { categoryCode: '04', section: 'Deals' }, 'homepage_04_Deals', 'homepage_undefined_Deals'],
  ['cartRedemptionOfferBottemSheet', {}, 'cart_promotion_redemption popup', 'cart_promotion_redemption popup'],
  ['recentlyview', {}, '', ''],
])('names the list "%s" with the fields %o', (source, fields, item_list_id, item_list_name) => {
  expect(FAEventLogger.getGeneralItemListData(source, fields)).toMatchObject({ item_list_id, item_list_name });
});

it('names a banner without dates', () => {
  // Empty dates still leave their two underscores, hence '__summer'. The position 0 must appear in
  // the slot and not be dropped as a falsy value.
  const banner = { promotionName: 'Summer', startDate: '', endDate: '', pageType: 'flagship', slotPosition: 'Banner' };
  expect(FAEventLogger.getGeneralItemListData('promotionBanner', { ...banner, bannerPosition: 0 })).toEqual({
    item_list_id: '',
    item_list_name: '',
    creative_name: '__banner',
    creative_slot: 'flagship_undefined_banner_0',
    promotion_id: '__summer',
    promotion_name: '__summer',
  });
});

it('builds the parameters of a listing that is opened from the home page', () => {
  // The list id keeps its capitals while the list name is lowercased, and the source is replaced
  // by a readable label in previous_page.
  const module = { categoryCode: '04', categoryName: 'Snacks', section: 'Hot Deals' };
  expect(FAEventLogger.getHomePagePlpNavigationParams({ ...module, source: 'amazonTiles' })).toEqual({
    item_list_id: 'plp_Hot Deals',
    item_list_name: 'plp_hot deals',
    previous_page: 'homepage_snacks_ai product tiles_hot deals',
    isFromHomePage: true,
  });
});

it('keeps the list while the shopper browses, and forgets it elsewhere', () => {
  // The order of these three calls is the point: the list is sent after arriving at Category, and
  // opening a product must not clear it.
  FAEventLogger.navStateForViewItem('Explore', 'Category');
  FAEventLogger.sendFaViewItemListEvent([tea], 'Teas', '');
  FAEventLogger.navStateForViewItem('Category', 'ProductDetail');
  expect(store.getState().fa).toEqual({ fromRoute: 'Category', itemListName: 'Teas', itemListId: 'not set' });
  // The empty quantity object checks the default too, which is reported as 1.
  const listOf = (list?: object) => itemsIn(() => FAEventLogger.sendAddToCartEventLog(tea, {}, list));
  // Stored as 'Teas', the name reaches the event in lowercase.
  expect(listOf()).toMatchObject([{ item_list_name: 'teas', quantity: 1 }]);
  // A list in the newer format is ignored, so the remembered one is still reported.
  expect(listOf({ item_list_id: 'x', item_list_name: 'x' })).toMatchObject([{ item_list_name: 'teas' }]);
  expect(listOf({ itemlistId: 'id', itemlistName: 'Mine' })).toMatchObject([{ item_list_name: 'mine' }]);
  // Cart is neither a browsing nor a detail screen, so all three stored values are emptied, and a
  // later addition reports 'not set'.
  FAEventLogger.navStateForViewItem('ProductDetail', 'Cart');
  expect(store.getState().fa).toEqual({ fromRoute: '', itemListName: '', itemListId: '' });
  expect(listOf()).toMatchObject([{ item_list_name: 'not set' }]);
});

describe('an order', () => {
  // The first line costs 10 for 3 pieces, which gives a unit price of 3.33. The second has the
  // quantity 0 and must report its total of 10 instead of dividing by zero.
  const order = {
    cartUsage: 'ADDITIONAL_ORDER',
    entries: [
      { product: { code: '101' }, quantity: 3, totalPrice: money(10) },
      { product: { code: '102' }, quantity: 0, totalPrice: money(10) },
    ],
    appliedVoucherDetails: [
      { description: 'Ten off', voucherCode: 'TEN' },
      { description: 'Five off', voucherCode: 'FIVE' },
    ],
    deliveryType: 'HOME_EXPRESS',
  };

  it('is reported with unit prices and the first voucher, and an additional one with recommendations', () => {
    const [[, purchase] = []] = sentBy(() => FAEventLogger.sendPurchaseEventLog(order));
    expect(purchase).toMatchObject({
      coupon: 'Ten off - TEN',
      shipping_tier: 'HDE',
      eventLabel: 'additional',
      items: [
        { price: 3.33, recommendation_id: '' },
        { price: 10, recommendation_id: '' },
      ],
    });
    // Taking out the usage and the vouchers leaves an ordinary order, with the label 'standard'
    // and no coupon.
    const { cartUsage, appliedVoucherDetails, ...plain } = order;
    const [[, second] = []] = sentBy(() => FAEventLogger.sendPurchaseEventLog(plain));
    expect(second).toMatchObject({ coupon: 'not set', eventLabel: 'standard' });
    // The empty object matches any second item, so with two items it is the first whose
    // recommendation_id must differ from an empty string.
    expect(second?.items).not.toMatchObject([{ recommendation_id: '' }, {}]);
  });

  it('is reported without the codes of e-vouchers, which could still be spent', () => {
    // A voucher of this type without a voucherType counts as an e-voucher, so its code must be
    // hidden.
    const vouchers = [{ type: 'VOUCHER', description: 'Gift', voucherCode: 'EV1' }];
    const sent = sentBy(() => {
      FAEventLogger.sendPurchaseInitiateEventLog({ ...order, appliedVoucherDetails: vouchers });
      FAEventLogger.sendAddPaymentInfoEventLog({ coupon: [...vouchers, { type: 'COUPON', voucherCode: 'TEN' }] });
    });
    // The first event describes its first voucher, the second joins the codes of all vouchers; the
    // hidden code shows as '*' in both.
    expect(sent.map(([, { coupon }]) => coupon)).toEqual(['Gift - *', '*|TEN']);
  });

  it('is reported at the start of the checkout only if the cart is known', () => {
    expect(itemsIn(() => FAEventLogger.sendBeginCheckoutEventLog(order))).toMatchObject([
      { item_list_id: 'additionalorder' },
      { item_list_id: 'additionalorder' },
    ]);
    // A bare amount must send nothing at all.
    expect(sentBy(() => FAEventLogger.sendBeginCheckoutEventLog(99))).toEqual([]);
  });
});

it('reports a chosen delivery with what is in the cart', () => {
  store.dispatch(CartActions.setCurrentCart({ totalPrice: money(30), entries: [{ product: tea, quantity: 1 }] }));
  const { multiCart } = store.getState().cart;
  // The expected 30 is the total of the cart that was just set. The item keeps the id 'BP_101'
  // because this event sends the product code as it is.
  const [[, delivery] = []] = sentBy(() => FAEventLogger.sendAddShippingInfoEventLog('home-delivery', true, multiCart));
  expect(delivery).toMatchObject({ value: 30, currency: 'HKD', items: [{ item_id: 'BP_101' }] });
});

// The columns are the earlier quantity, the new one, the event and the reported quantity. The
// middle row has no change and still counts as one item added.
it.each([
  [3, 1, 'remove_from_cart', 2],
  [1, 1, 'add_to_cart', 1],
  [1, 4, 'add_to_cart', 3],
])('reports a quantity change from %i to %i as %s of %i', (qtyRaw, qty, event, quantity) => {
  const edit = { editingQuantity: { qty, qtyRaw }, data: tea };
  // Only the last event is compared, so others may come before it.
  const events = sentBy(() => FAEventLogger.sendCartItemUpdateEventHandler(edit));
  expect(events.at(-1)).toMatchObject([event, { items: [{ quantity }] }]);
});

it('distinguishes searches for advertised keywords from others', () => {
  // Only 'tea' has a click link and counts as advertised. 'rice' is in the list without one and
  // 'salt' is not in it, so both are 'general'.
  const hot = [{ linkName: 'tea', onClickEvent: 'https://ads.example' }, { linkName: 'rice' }];
  const sourceOf = (term: string) =>
    sentBy(() =>
      FAEventLogger.sendSearchEventLog(term, 'suggested_keywords', FAEventLogger.isVantroKeyword(hot, term)),
    );
  expect(['tea', 'rice', 'salt'].flatMap(sourceOf)).toMatchObject([
    ['search', { source: 'vantro' }],
    ['search', { source: 'general' }],
    ['search', { source: 'general' }],
  ]);
});

it('numbers the search results of a receipt across all its lines', () => {
  // Groups of 2 and 3 products must be numbered 0 to 4 without starting again at the second group.
  const groups = [{ products: [tea, tea] }, { products: [tea, tea, tea] }];
  const indexes = (found: object[] | object, list: string) =>
    (itemsIn(() => FAEventLogger.sendScanSearchViewItemListEventLog(found, list)) as { index: string }[]).map(
      ({ index }) => index,
    );
  expect(indexes(groups, 'search_receipt search')).toEqual(['0', '1', '2', '3', '4']);
  // A single group may come without an array around it.
  expect(indexes({ products: [tea] }, 'search_receipt search_similar')).toEqual(['0']);
  expect(indexes([tea, tea], 'search_image search')).toEqual(['0', '1']);
});

it('reports a selected promotion, followed by its screen', () => {
  // Capitals in the input show that id and name are lowercased; the missing creative fields must
  // arrive as 'not set'.
  const chosen = { promotion_id: 'PMLAND', promotion_name: 'BIG SALE' };
  const details = {
    promotion_id: 'pmland',
    promotion_name: 'big sale',
    creative_name: 'not set',
    creative_slot: 'not set',
  };
  // Matching an array also compares its length, so exactly these two events are allowed, in this
  // order.
  expect(sentBy(() => FAEventLogger.sendSelectPromotionEventLog(chosen))).toMatchObject([
    ['select_promotion', { ...details, items: [details] }],
    ['screen_view', { screen_class: 'promotion' }],
  ]);
});

// `calls` is the number of platform requests per action. The page decides what reaches analytics:
// both events on Home, only the selection on ProductListingPage, none on HotKeyWordPage. An empty
// or plain http address triggers neither requests nor events.
it.each([
  ['Home', 'https://ads.example/?l=plan-7&x=1', 1, ['view_vantro_promotion', 'select_vantro_promotion']],
  ['ProductListingPage', 'https://ads.example/', 1, ['select_vantro_promotion']],
  ['HotKeyWordPage', 'https://ads.example/', 1, []],
  ['Home', '', 0, []],
  ['Home', 'http://ads.example/', 0, []],
])('reports advertisements on "%s" to secure tracking URLs, and some to analytics', (page, url, calls, events) => {
  // The rejection keeps the test off the network and shows that events are sent even when the
  // platform cannot be reached.
  const platform = vi.spyOn(materialRequest, 'get').mockRejectedValue(new Error('offline'));
  const slot = FAEventLogger.getVantroParams(url, page, 2);
  const sent = sentBy(() => {
    callWhenMaterialFullScreenAdShow(url, 'token', slot);
    callWhenMaterialFullScreenAdOnclick(url, 'token', slot);
  });
  // Showing and clicking each make their own request, hence the factor of 2.
  expect(platform).toHaveBeenCalledTimes(calls * 2);
  // The promotion name comes from the `l` parameter, so 'l=plan-7' gives 'plan-7'. Without it the
  // name is undefined, which toEqual treats like a missing field.
  const details = {
    creative_slot: `${page}_${page}_2`.toLowerCase(),
    promotion_name: url.includes('l=') ? 'plan-7' : undefined,
  };
  expect(sent).toEqual(events.map((name) => [name, details]));
  // Gives the following tests the real `get` back.
  vi.restoreAllMocks();
});

// The rows go from best to last choice: `message` wins over `error`, `error` is joined with its
// description, and any other answer is sent as JSON with its token masked.
it.each([
  [{ message: 'No such cart', error: 'x' }, 'No such cart'],
  [{ error: 'invalid_grant', error_description: 'Bad' }, 'invalid_grant, error_description: Bad,'],
  [{ reason: 7, token: 'secret' }, '{"reason":7,"token":"*"}'],
])('reports a failed call with its answer %o, but without secrets', (data, message) => {
  // The token in the query must not show up in the reported address, which ends at '/cart'.
  const config = { baseURL: 'https://shop.example', url: '/cart?ssotoken=secret' };
  const event = { url: 'https://shop.example/cart', status: 400, message };
  expect(sentBy(() => FAEventLogger.sendApiFailtureEventLog({ config, data, status: 400 }))).toMatchObject([
    ['app_api_failure', event],
  ]);
});

it('reports the errors that are shown, with the current shopping mode', () => {
  // The cart's usage decides the event label, here 'express'.
  store.dispatch(CartActions.setCurrentCart({ cartUsage: 'EXPRESS' }));
  expect(sentBy(() => FAEventLogger.sendErrorMessageEventLog({ message: '' }))).toEqual([]);
  // toEqual pins the complete parameters, including the empty defaults and the action 'nothing'.
  expect(sentBy(() => FAEventLogger.sendErrorMessageEventLog({ message: 'Sold out' }))).toEqual([
    [
      'error_message',
      { message: 'Sold out', error_code: '', content_group: '', eventLabel: 'express', eventAction: 'nothing' },
    ],
  ]);
});

// An app link is cut down to its scheme and a web link to its origin, because paths can hold
// secrets as well. The second row has an apostrophe inside the address: taking it for the closing
// quote would let the token after it through.
it.each([
  ["Could not open URL 'octopus://secret/pay?token=secret': no app", 'octopus://'],
  ["Could not open URL 'octopus://pay?shop=Ann's&token=secret': no app", 'octopus://'],
  ["Could not open URL 'https://bank.example/secret?token=secret': no app", 'https://bank.example'],
])('reports a link that cannot be opened, but not its token: %s', (message, link) =>
  expect(sentBy(() => logError(new Error(message)))).toMatchObject([
    ['error_message', { message: `Could not open URL '${link} no app` }],
  ]),
);

it('reports at most eight suggested products, and no empty lists', () => {
  // The same object fills all 12 places, which is enough because only the number of items matters.
  const products = Array<typeof tea>(12).fill(tea);
  expect(itemsIn(() => FAEventLogger.sendViewItemListEventLog(products, 'mylist_suggested'))).toHaveLength(8);
  expect(sentBy(() => FAEventLogger.sendGeneralViewItemListEventLog({ products: [] }))).toEqual([]);
  // The list below names no previous route, so 'Home' has to come from the store.
  store.dispatch(BaseActions.setPrevRouteName('Home'));
  // The entry's total of 60 must not replace the product's own price of 30. The id 'A' is sent as
  // 'a', and the product code loses its prefix.
  const list = { products: [{ product: tea, totalPrice: money(60) }], item_list_id: 'A', item_list_name: 'B' };
  expect(sentBy(() => FAEventLogger.sendGeneralViewItemListEventLog(list))).toMatchObject([
    ['view_item_list', { previous_page: 'Home', item_list_id: 'a', items: [{ item_id: '101', price: 30 }] }],
  ]);
});
