/*
 * Tests the product modules through `Module` with a real store, so that tabs, loading, drawing and
 * analytics run together. A middleware collects search actions instead of answering them, and each
 * test answers them by hand, in the order it needs. Modules that call an API directly get spies
 * instead. Props stand in for focus and prices, while store actions change the delivery place and
 * the member. Everything shared, such as the store, the searches and the recorded events, is
 * renewed or emptied before each test.
 */
import { NavigationContainer } from '@react-navigation/native';
import type { Middleware } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import * as router from '@/navigation/links/DeepLinkRouter';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { CmsApi } from '@/services/home/CmsApi';
import type { CustomModuleConfig } from '@/services/home/records';
import { setAppLang } from '@/services/http/language';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { createAppStore } from '@/store/createAppStore';
import CustomModuleActions from '@/store/home/slice';
import { reducers } from '@/store/reducers';
import SearchActions, { SearchTypes } from '@/store/search/slice';
import { BareStack } from '../../../tests/BareStack';
import { Module } from '../Module';

type Search = ReturnType<typeof SearchActions.multiSearchProductList>;
/**
 * In the order of dispatch, so `searches[1]` belongs to the second load even if it is answered
 * first.
 */
let searches: Search[] = [];
let store: ReturnType<typeof createAppStore>['store'];
/**
 * Taps on links end here, so the tests can check the target without leaving the page.
 */
const handleLink = vi.spyOn(router, 'handleModuleLink').mockImplementation(() => undefined);
const openPage = vi.spyOn(router, 'urlTransform').mockImplementation(() => {});

/** Replaces the search's worker: the test decides what it answers, and when. */
const searching: Middleware = () => (next) => (action) => {
  // The action is recorded and still passed on, so the reducers see it as usual.
  if ((action as Search).type === SearchTypes.MULTI_SEARCH_PRODUCT_LIST) searches.push(action as Search);
  return next(action);
};
const product = (name: string): Product => ({ code: `BP_${name}`, name, zuduPrice: { formattedValue: 'HK$9.00' } });
/**
 * May be called again for the same search, which imitates a late or repeated answer. It runs in
 * `act`, so the cards are up to date when it returns.
 */
const answer = (search: Search | undefined, ...names: string[]) =>
  act(() => search?.onSuccess?.(names.map(product), null));
/**
 * Reads the names in their order on screen: the label 'jasmine, $9.00' gives 'jasmine'.
 */
const cards = () =>
  screen.queryAllByLabelText(/, \$9.00$/).map((card) => card.getAttribute('aria-label')?.split(',')[0]);

const host = {
  pageIndex: 0,
  isFocus: true,
  isFromHomePage: true,
  isViewable: true,
  categoryCode: '04',
  titleEn: 'Kitchen',
};
/**
 * `redraw` starts from the host and the first props each time and adds only what it is given.
 * Extras of an earlier `redraw` are gone unless they are repeated.
 */
function show(item: CustomModuleConfig, props: object = {}) {
  const page = (more: object) => (
    <Provider store={store}>
      <NavigationContainer>
        <BareStack.Navigator>
          <BareStack.Screen name="Tab">{() => <Module item={item} {...host} {...props} {...more} />}</BareStack.Screen>
        </BareStack.Navigator>
      </NavigationContainer>
    </Provider>
  );
  const { rerender, container } = render(page({}));
  return { redraw: (more: object) => rerender(page(more)), container };
}
/**
 * Each call sets a new cart, and a different district counts as another delivery place.
 */
const goTo = (selectedDistrict: string) =>
  act(() => void store.dispatch(CartActions.setCurrentCart({ selectedDistrict, deliveryMode: { type: 'HOME' } })));
const logIn = (memberNumber: string) =>
  act(
    () => void store.dispatch(BaseActions.setProfileInfo({ uid: memberNumber, loyaltyInformation: { memberNumber } })),
  );
/**
 * Both actions are needed here: one empties the profile, the other announces that the member has
 * left.
 */
const logOut = () =>
  act(() => {
    store.dispatch(BaseActions.setProfileInfo({}));
    store.dispatch(BaseActions.memberLeft());
  });
/**
 * An async `act` lets resolved promises and the renders that follow them finish.
 */
const settled = () => act(async () => {});

const link = (path: string, id = path) => {
  const target = { path, id, params: { contentType: path, value: id, label: id } };
  return { en: target, zt: target };
};
/**
 * A listing tab uses its name as link ID, so two such tabs differ. Any other path is its own ID,
 * as with BUYITAGAIN.
 */
const tab = (name: string, path = 'PLPC') => ({
  title: { en: name, zt: name },
  targetConfigV2: link(path, path === 'PLPC' ? name : path),
  categoryCodes: [name],
});
const grid = (config: object = {}): CustomModuleConfig => ({
  id: 'activityModule',
  config: { mode: 'default', itemList: [tab('Rice'), tab('Tins')], ...config },
});
const carousel = (config: object): CustomModuleConfig => ({ id: 'haggleModule', config });

void FirebaseAnalytics.setCollectionEnabled(true);
/**
 * Filters by the name of the call, so a test can count one kind of event.
 */
const reported = (name: string) => recorder.list('Firebase Analytics').filter(({ call }) => call === name);

// A new store keeps the member, cart and products of one test out of the next. The language is set
// again because one test changes it. The mocks lose their recorded calls but keep their behaviour,
// and the recorder is emptied last so that nothing from this setup is counted.
beforeEach(() => {
  searches = [];
  ({ store } = createAppStore(reducers, function* () {}, [searching]));
  setAppStore(store);
  setAppLang('EN');
  goTo('EAST');
  vi.clearAllMocks();
  recorder.clear();
});

it.each([
  ['a grid', grid()],
  ['a row without tabs', carousel({ mode: 'ProductCarouselWithBanner', categoryCodes: ['1'] })],
])('loads %s when its page is focused, and again when the delivery place or the prices change', (_, item) => {
  // The first props say that there is no focus, so every later `redraw` without `isFocus` also
  // means no focus.
  const { redraw } = show(item, { isFocus: false });
  expect(searches).toHaveLength(0);
  redraw({ isFocus: true });
  answer(searches[0], 'jasmine');
  redraw({ isFocus: false });
  redraw({ isFocus: true });
  // Leaving and coming back with nothing changed must not search again.
  expect([searches.length, cards()]).toEqual([1, ['jasmine']]);
  goTo('WEST');
  // The old products stay until the answer arrives.
  expect([searches.length, cards()]).toEqual([2, ['jasmine']]);
  // This redraw also takes the focus away, so it shows that new prices load even below another
  // screen.
  redraw({ goodsNeedUpdateKey: 'new prices' });
  expect(searches).toHaveLength(3);
  // The host has page index 0. Once the home page shows page 1, another delivery place no longer
  // starts a search.
  act(() => void store.dispatch(CustomModuleActions.setHomePageNumber(1)));
  goTo('NORTH');
  expect(searches).toHaveLength(3);
});

it('keeps the selected tab and its products until those with new prices arrive', () => {
  const { redraw } = show(grid());
  fireEvent.click(screen.getByRole('tab', { name: 'Tins' }));
  // `searches[0]` was for the first tab and stays unanswered; the tap made `searches[1]`.
  answer(searches[1], 'tuna');
  redraw({ goodsNeedUpdateKey: 'new prices' });
  expect(cards()).toEqual(['tuna']);
  // The new prices caused the third search. It must be for the selected tab, not the first one.
  answer(searches[2], 'salmon');
  expect([cards(), screen.getByRole('tab', { selected: true }).textContent]).toEqual([['salmon'], 'Tins']);
});

it('shows only the products of the selected tab, in whatever order the answers arrive', () => {
  show(grid());
  fireEvent.click(screen.getByRole('tab', { name: 'Tins' }));
  // The answer for Rice arrives while Tins is selected, so nothing may appear. It is repeated
  // below, after the tuna, to show that it cannot replace newer products either.
  answer(searches[0], 'jasmine');
  expect(cards()).toEqual([]);
  answer(searches[1], 'tuna');
  answer(searches[0], 'jasmine');
  expect(cards()).toEqual(['tuna']);
  // A tap on the tab that is already selected starts no search.
  fireEvent.click(screen.getByRole('tab', { name: 'Tins' }));
  expect(searches).toHaveLength(2);
});

it('stops waiting for a search that fails, and repeats it on the next visit', async () => {
  // Must come before the module is drawn, or its placeholder would start a real timer.
  vi.useFakeTimers();
  const { redraw, container } = show(grid());
  // Counts the hidden placeholder elements rather than measuring anything.
  const height = () => container.querySelectorAll('[aria-hidden=true]').length;
  expect(height()).toBeGreaterThan(0);
  // The placeholder gives up after 15 seconds, so 20 are enough.
  await act(() => vi.advanceTimersByTimeAsync(20_000));
  expect(height()).toBe(0);
  redraw({ isFocus: false });
  // The first search never got an answer, so a new visit tries again.
  redraw({ isFocus: true });
  expect(searches).toHaveLength(2);
  vi.useRealTimers();
});

it('limits two rows to six products, and opens the whole list in the shopper’s language', () => {
  setAppLang('ZT');
  const item = grid({ mode: 'twoRows', itemList: [{ ...tab('Rice'), ranking: true }] });
  // Fails when a link that belongs to the store is changed.
  Object.freeze(item.config?.itemList?.[0]?.targetConfigV2?.zt?.params);
  show(item);
  // Eight products are found and the last two are cut off.
  answer(searches[0], ...Array.from('abcdefgh'));
  expect(cards()).toEqual(Array.from('abcdef'));
  // The rank numbers stop at three although six cards are shown.
  expect(screen.getAllByText(/^[1-9]$/).map(({ textContent }) => textContent)).toEqual(['1', '2', '3']);
  fireEvent.click(screen.getByTestId('homeButtonViewAll1'));
  // The link keeps its own value and gains the language, title and ranking. The previous page is
  // built from the page type, the English category and the tab: homepage, kitchen, rice.
  expect(handleLink).toHaveBeenCalledWith(
    expect.objectContaining({
      path: 'PLPC',
      params: expect.objectContaining({
        value: 'Rice',
        lang: 'zh-hk',
        title: 'Rice',
        productRanking: true,
        previous_page: 'homepage_kitchen_rice',
      }),
    }),
  );
});

it.each([
  ['a row when its products have changed', carousel({ mode: 'ProductCarouselWithBanner', categoryCodes: ['1'] }), 1],
  ['a grid each time it has loaded', grid(), 2],
])('reports %s', (_, item, afterTwoLoads) => {
  const { redraw } = show(item);
  answer(searches[0], 'jasmine', 'basmati');
  goTo('WEST');
  // The same two products arrive for another place. The row has already reported them and stays at
  // one event, while the grid reports each load and reaches two.
  answer(searches[1], 'jasmine', 'basmati');
  redraw({ isFocus: false });
  expect(reported('view_item_list')).toHaveLength(afterTwoLoads);
  // The place changes without focus, and the answer comes after the return. One other product
  // makes both kinds report exactly once more.
  goTo('EAST');
  redraw({ isFocus: true });
  answer(searches.at(-1), 'basmati');
  expect(reported('view_item_list')).toHaveLength(afterTwoLoads + 1);
});

it.each([
  ['a row', carousel({ mode: 'ProductCarouselWithBanner', itemList: [tab('Rice')] })],
  ['a grid', grid()],
])('reports products that reload below another screen only when the shopper returns (%s)', (_, item) => {
  const { redraw } = show(item);
  answer(searches[0], 'jasmine');
  const goodsNeedUpdateKey = 'prices for members';
  // The products change while the module has no focus.
  redraw({ goodsNeedUpdateKey, isFocus: false });
  answer(searches[1], 'basmati');
  // The new card is already drawn, but the one event so far is for the old products.
  expect([cards(), reported('view_item_list').length]).toEqual([['basmati'], 1]);
  // The same key is passed again, so the focus is the only change and no further load is involved.
  redraw({ goodsNeedUpdateKey });
  expect(reported('view_item_list')).toHaveLength(2);
});

it('shows a member’s own products only to that member', async () => {
  const bought = vi.spyOn(WishlistApi, 'getBuyItAgainList');
  const reply = (name: string) => ({ data: { products: [product(name)] }, errorCode: 200, success: true });
  const { container } = show(carousel({ itemList: [tab('Again', 'BUYITAGAIN')] }));
  // A guest sees nothing, and the list is not even requested.
  expect([container.textContent, bought.mock.calls.length]).toEqual(['', 0]);

  bought.mockResolvedValueOnce(reply('tea'));
  logIn('1');
  await settled();
  expect(cards()).toEqual(['tea']);
  logOut();
  expect(container.textContent).toBe('');

  // Keeps the second member's request open until the test resolves it.
  let answerLate: (late: ReturnType<typeof reply>) => void = () => {};
  bought.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)));
  logIn('2');
  // The first member's tea must not show while the second member's products load.
  expect(cards()).toEqual([]);
  logOut();
  // The answer arrives after its member has left. It must not be shown to the third member, who
  // logs in next.
  answerLate(reply('coffee'));
  await settled();
  // An answer without products hides the whole module, title included.
  bought.mockResolvedValueOnce({ data: {}, errorCode: 200, success: true });
  logIn('3');
  expect(cards()).toEqual([]);
  await settled();
  expect(container.textContent).toBe('');
});

it('shows members the products that were chosen for them', () => {
  const requests: ReturnType<typeof SearchActions.getExclusiveProducts>[] = [];
  const original = store.dispatch;
  // Catches the request for a member's codes and still passes it on, since the other store actions
  // of the test need to work.
  vi.spyOn(store, 'dispatch').mockImplementation(((action: (typeof requests)[number]) => {
    if (action.type === SearchTypes.GET_EXCLUSIVE_PRODUCTS) requests.push(action);
    return original(action);
  }) as typeof original);
  const { container } = show(grid({ itemList: [], isExclusive: true, limitNum: 2 }));
  expect(requests).toHaveLength(0);
  logIn('7');
  expect(requests.map(({ memberNumber }) => memberNumber)).toEqual(['7']);
  // Two empty lists give no codes, so no search may follow.
  act(() => requests[0]?.onSuccess?.({ recommends: [], products: [] }));
  expect(searches).toHaveLength(0);
  act(() => requests[0]?.onSuccess?.({ recommends: ['1', '2', '3'] }));
  // The codes alone show nothing; the box waits for the products.
  expect([searches[0]?.productCodes, container.textContent]).toEqual([['1', '2', '3'], '']);
  // Three products are found, and `limitNum` leaves the first two.
  answer(searches[0], 'tea', 'jam', 'rye');
  expect(cards()).toEqual(['tea', 'jam']);
  logOut();
  expect(container.textContent).toBe('');
});

it('never shows the products of another tab, and stops waiting if there are none', async () => {
  const { container, redraw } = show(grid({ itemList: [tab('Rice'), tab('Tins'), tab('Again', 'BUYITAGAIN')] }));
  const isWaiting = () => container.querySelector('[aria-hidden=true]') !== null;
  fireEvent.click(screen.getByRole('tab', { name: 'Tins' }));
  answer(searches[1], 'tuna');
  redraw({ isFocus: false });
  // The place changes while the shopper is away. On the return the tuna must be gone and a
  // placeholder must keep its place.
  goTo('WEST');
  redraw({ isFocus: true });
  expect([cards(), isWaiting()]).toEqual([[], true]);

  vi.spyOn(WishlistApi, 'getBuyItAgainList').mockResolvedValueOnce({ data: {}, errorCode: 200, success: true });
  logIn('1');
  // Waits for the answer as well as the tap. The tab has no products, so it ends up with neither
  // cards nor a placeholder.
  await act(async () => fireEvent.click(screen.getByRole('tab', { name: 'Again' })));
  expect([cards(), isWaiting()]).toEqual([[], false]);
});

/**
 * The `selectedUid` equals the `uid` that `pageWith` gives its component, which links the two. The
 * page label makes the module read the page from its props instead of from the store.
 */
const tags = { mode: 'ProductTitleWithTags', uri: { en: 'pier.jpg' }, title: { en: 'Pier' }, selectedUid: 'pier' };
const pageWith = (component: object) => ({
  pageLabelOrId: 'home',
  cmsResponse: { contentSlots: { contentSlot: [{ components: { component: [{ uid: 'pier', ...component }] } }] } },
});

it('loads other products when a refresh of the page has changed its linked component, but not otherwise', () => {
  // Without category codes of its own, the tab depends on the linked component.
  const { redraw } = show(carousel({ ...tags, itemList: [{ ...tab('Fish'), categoryCodes: undefined }] }));
  redraw(pageWith({ title: 'Fish', productCodes: '12,13' }));
  // Every `pageWith` call builds new objects, so this checks that equal codes, not equal objects,
  // prevent another search.
  redraw(pageWith({ title: 'Fish', productCodes: '12,13' }));
  answer(searches[0], 'Cod');
  redraw(pageWith({ title: 'Fish', productCodes: '12,13' }));
  expect([searches.length, cards()]).toEqual([1, ['Cod']]);
  // The codes change from '12,13' to '14', which starts the second search.
  redraw(pageWith({ title: 'Wine', productCodes: '14' }));
  answer(searches[1], 'Merlot');
  expect([searches.length, cards()]).toEqual([2, ['Merlot']]);
});

it('fills a row from its linked component, even if that loads later', () => {
  const { redraw } = show(carousel({ ...tags, itemList: [{ ...tab('Fish'), categoryCodes: undefined }] }));
  // No page has arrived, so there are no codes to search for yet.
  expect(searches).toHaveLength(0);
  redraw(pageWith({ productCodes: '12,13', titleLink: { localizedUrl: '/fish' } }));
  expect(searches[0]?.productCodes).toEqual(['12', '13']);
  fireEvent.click(screen.getByTestId('homeButtonViewAll2'));
  // The relative link '/fish' is opened as a full address with a single slash before the path.
  expect(openPage).toHaveBeenCalledWith({ params: { value: expect.stringMatching(/^https?:.*[^/]\/fish$/) } });
  // The tap on the banner is reported once.
  expect(reported('select_promotion')).toHaveLength(1);
});

it.each([
  { name: 'a subcategory', pill: { categoryCode: '0401' }, query: '::allCategories:04:category:0401' },
  {
    name: 'several subcategories',
    pill: { categoryCode: '0401', subCategoryCodes: ['1'] },
    query: '::allCategories:04',
  },
])('shows the best sellers for a tab with $name', async ({ pill, query }) => {
  // These tabs call the API directly, so the spy answers at once and `searches` is not involved.
  const search = vi.spyOn(ProductApi, 'searchProductList').mockResolvedValue({ products: [product('rice')] });
  const config = { categoryCode: '04', uri: { en: 'a.jpg' }, subCategories: [{ title: { en: 'Part' }, ...pill }] };
  show({ id: 'productTitleWithTagsBGModule', config });
  await act(async () => fireEvent.click(screen.getByRole('tab', { name: 'Part' })));
  // Looks at the last call because the module may have searched before the tap. One subcategory is
  // added to the query, whereas for several the query names just the parent category.
  expect(search).toHaveBeenLastCalledWith(expect.objectContaining({ query, pageSize: 6, filterOOS: true }));
  expect(cards()).toEqual(['rice']);
});

it('shows the prices of a set as the platform has formatted them', async () => {
  const bundle = { bundleCode: 'pot', description: 'Hot pot', discountPrice: 'HK$99.00', originalPrice: 'HK$1,120.00' };
  const getComponents = vi.spyOn(CmsApi, 'getHybrisCmsComponents').mockResolvedValue({ component: [bundle] });
  const { container } = show({ id: 'bundlePriceModule', config: { queryString: ['pot', 'tea'] } });
  // Both codes go into one request, joined by a comma, and the page size is their number.
  expect(getComponents).toHaveBeenCalledWith({ componentIds: 'pot,tea', pageSize: 2 });
  await act(async () => {});
  // Only the 'HK' before the sign is dropped: 'HK$1,120.00' keeps its comma and decimals as
  // '$1,120.00'.
  expect(container).toHaveTextContent('Hot pot$99.00$1,120.00View set');
});
