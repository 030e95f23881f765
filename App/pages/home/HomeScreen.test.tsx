/*
 * Tests the home page as a whole, with a real store and navigation but without a server. Each test
 * gets a new store whose saga does nothing, so requests are only recorded in a shared list, and
 * the tests dispatch the answers themselves. A fake banner module prints its tab's name and
 * whether it is focused, which makes the state of the modules readable as text. Time is faked as
 * well, so delays pass only when a test advances the clock.
 */
import type { Action, Middleware } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Text } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import CustomModuleRegistry from '@/custom-module/CustomModuleRegistry';
import type { CustomModuleProps } from '@/custom-module/props';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import { NavigationService } from '@/navigation/NavigationService';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { wantedQuantities } from '@/store/cart/quantitiesSlice';
import CartActions from '@/store/cart/slice';
import { createAppStore } from '@/store/createAppStore';
import CustomModuleActions from '@/store/home/slice';
import NotificationActions from '@/store/notification/slice';
import PromotionActions from '@/store/promotions/slice';
import { reducers } from '@/store/reducers';
import type SearchActions from '@/store/search/slice';
import { EventEmitter } from '@/utils/EventEmitter';
import { TestIds } from '@/utils/testIds';
import { Screens } from '../../../tests/Screens';
import { TestProviders } from '../../../tests/TestProviders';
import { COMPACT_HEADER_HEIGHT, TALL_HEADER_HEIGHT } from './headerHeights';
import HomeScreen from './HomeScreen';
import { versionHasWishlists } from './start';

const actions: Action[] = [];
/**
 * Records each action and passes it on unchanged, so that the reducers still work as usual.
 */
const remember: Middleware = () => (next) => (action) => {
  actions.push(action as Action);
  return next(action);
};
let store: ReturnType<typeof createAppStore>['store'];
/**
 * Wrapped in `act`, so that React has applied the change before the next expectation. Before the
 * page is rendered, tests can use `store.dispatch` directly.
 */
const dispatch = (action: Action) => act(() => void store.dispatch(action));
const sent = (type: string) => actions.filter((action) => action.type === type);

/**
 * Each module gets the tab's English name as its `mode`, so its text tells which tab it belongs
 * to.
 */
const tab = (en: string, pageLabelOrId: string, ...modules: string[]) => ({
  templetNameV2: JSON.stringify({ en, zt: `${en}!` }),
  pageLabelOrId,
  configJson: JSON.stringify(modules.map((id) => ({ id, config: { mode: en } }))),
});
/**
 * The first tab has two banners around a module with an unknown id, which renders no text. That is
 * why the tests expect 'Today true' twice.
 */
const shop = () => [
  tab('Today', 'today', 'imageModule', 'somethingNew', 'imageModule'),
  tab('Fresh', 'fresh', 'imageModule'),
];
const links = [
  {
    id: 'quickLinkButtonModule',
    config: {
      itemList: [{ uid: 'a', text: { en: 'Deals' }, targetConfigV2: { en: { params: { value: 'PMLAND' } } } }],
    },
  },
];
/**
 * Each call builds new tabs with equal content, as a repeated response would. The test that loads
 * the same page twice relies on this.
 */
const load = () => CustomModuleActions.setCustomConfig(shop(), [], links);

const onRender = vi.fn<(props: CustomModuleProps) => void>();
const linkHandlers = { handleDeeplinkJump: vi.fn(() => undefined), handleModuleLink: vi.fn(() => undefined) };

const Elsewhere = () => <Text>Elsewhere</Text>;
/**
 * The screen that is listed first opens first, so the home page is visible at once.
 */
function open() {
  render(
    <TestProviders store={store}>
      <Screens of={{ Explore: HomeScreen, Elsewhere }} />
    </TestProviders>,
  );
}
/**
 * The asynchronous variant also lets promises settle between the timers.
 */
const pass = (time: number) => act(() => vi.advanceTimersByTimeAsync(time));
/**
 * The other screen is pushed on top, so the home page stays mounted below it and only loses its
 * focus.
 */
const leave = () => act(() => NavigationService.push('Elsewhere' as never));
const comeBack = () => act(() => NavigationService.goBack());

beforeEach(() => {
  vi.useFakeTimers();
  // Emptied in place, because the middleware and `sent` keep using this same array.
  actions.length = 0;
  vi.clearAllMocks();
  setLinkRouter(linkHandlers);
  ({ store } = createAppStore(reducers, function* () {}, [remember]));
  // The page reads and dispatches through AppStore as well as through the provider, so both must
  // have the same store.
  setAppStore(store);
  // The home page draws its tabs only when it knows the language and has a `buConfig`. Without
  // these two actions, the tests would see nothing but the placeholder.
  store.dispatch(BaseActions.changeLanguageSuccess({ lang: 'EN' }));
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({}));
  CustomModuleRegistry.SwiperModule = (props) => {
    onRender(props);
    return <Text>{`${props.config.mode} ${props.isFocus}`}</Text>;
  };
});
// The registry is shared by all tests, so the fake module must not stay in it.
afterEach(() => {
  delete CustomModuleRegistry.SwiperModule;
  vi.useRealTimers();
});

const starts = () => sent('GET_HOME_INIT_CONFIG').length;
/**
 * The page has this test ID only after it has stopped waiting, so this also tells whether the
 * start is over.
 */
const isShown = () => screen.queryByTestId(TestIds.homeViewRenderPage) !== null;

it('starts only once, even if the shopper leaves and returns', async () => {
  open();
  expect([starts(), isShown(), store.getState().notification.homePageInit]).toEqual([1, true, true]);
  leave();
  comeBack();
  await pass(5000);
  expect(starts()).toBe(1);
});

it('first opens the link that started the app, and starts when the shopper returns', async () => {
  store.dispatch(BaseActions.setAppOpenFromPush(true));
  store.dispatch(NotificationActions.setDeepLinkPath('lmt://a'));
  // The link opens its screen only after 100 ms, so the home page is still focused when the
  // handler returns.
  linkHandlers.handleDeeplinkJump.mockImplementationOnce(() => void setTimeout(leave, 100));
  open();
  // Much longer than the three seconds for which the page waits for a link, which shows that no
  // timer starts it while it is covered.
  await pass(60_000);
  expect([linkHandlers.handleDeeplinkJump.mock.calls, starts()]).toEqual([[['lmt://a']], 0]);
  comeBack();
  // The count of handled links is still 1, so returning does not follow the same link again.
  expect([linkHandlers.handleDeeplinkJump.mock.calls.length, starts(), isShown()]).toEqual([1, 1, true]);
});

it('renders its banners only when the shopper first gets there from a page that was opened by its URL', () => {
  store.dispatch(load());
  render(
    <TestProviders store={store}>
      <Screens of={{ Elsewhere, Explore: HomeScreen }} />
    </TestProviders>,
  );
  // This puts the home page below the other screen without showing it. Its banners must not render
  // yet, and nothing may be requested.
  act(() => NavigationService.jump({ name: 'Explore' as never }, { name: 'Elsewhere' as never }));
  expect([onRender.mock.calls.length, starts()]).toEqual([0, 0]);
  comeBack();
  expect([screen.getAllByText('Today true').length, starts()]).toEqual([2, 1]);
});

it('waits up to three seconds for the link of a tapped notification', async () => {
  store.dispatch(BaseActions.setAppOpenFromPush(true));
  open();
  await pass(2900);
  expect([isShown(), starts()]).toEqual([false, 0]);
  dispatch(NotificationActions.setDeepLinkPath('lmt://nowhere'));
  expect(linkHandlers.handleDeeplinkJump).toHaveBeenCalledExactlyOnceWith('lmt://nowhere');
  // Now 3000 ms have passed. The mocked handler opens no screen, so the page is still focused and
  // starts.
  await pass(100);
  expect([isShown(), starts()]).toEqual([true, 1]);
});

it('adds the products that a guest had chosen before the login, only once', async () => {
  store.dispatch(CartActions.setAddItemCache({ itemCode: 'BP_7', quantity: 2, others: [{ itemCode: '8' }] }));
  open();
  // The login returns with this parameter, which starts the delay of 1500 ms in `useHeldItem`. The
  // five seconds below outlast it, and would also reveal a second request.
  act(() => NavigationService.navigationRef.setParams({ addToCart: true } as never));
  await pass(5000);
  const { cart } = store.getState();
  // The prefix of 'BP_7' is dropped, and the other product has no quantity, so it counts as 1.
  expect(wantedQuantities(cart)).toMatchObject({ 7: 2, 8: 1 });
  expect([cart.itemCache, sent('BATCH_ADD_PRODUCT_REQUEST').length]).toEqual([{}, 1]);
  // `toEqual` ignores keys that are undefined, so a parameter that was reset to undefined passes
  // as removed.
  expect(NavigationService.navigationRef.getCurrentRoute()?.params).toEqual({});
});

it('offers a retry if the page fails to load, and shows the page once it has loaded', () => {
  open();
  expect(screen.getByRole('progressbar')).toBeInTheDocument();
  dispatch(CustomModuleActions.setHasHomeFailed(true));
  fireEvent.click(screen.getByText('Try again'));
  expect(sent('GET_CUSTOM_CONFIG')).toHaveLength(1);
  // The retry was only recorded, so this dispatch plays the part of its answer.
  dispatch(load());
  expect([screen.queryByText('Try again'), screen.getAllByText('Today true').length]).toEqual([null, 2]);
});

const pagesAsked = () => sent('GET_CMS_RESPONSE_BY_PAGE').map((action) => (action as { cacheKey?: string }).cacheKey);
const press = (name: string) => fireEvent.click(screen.getByRole('tab', { name }));

it('shows a tab, tells its modules whether they are focused, and loads its content', async () => {
  store.dispatch(load());
  open();
  expect(pagesAsked()).toEqual([]);
  press('Fresh');
  await pass(20); // The new page renders in the next frame,
  await pass(0); // and the old one is notified after that.
  const focus = () => screen.getAllByText(/true|false/).map(({ textContent }) => textContent);
  expect(focus()).toEqual(['Today false', 'Fresh true']);
  // Pressing the open tab again requests nothing, so the list below has one entry for each change
  // of tab.
  press('Fresh');
  press('Today');
  expect([pagesAsked(), store.getState().customModuleStore.homePageNumber]).toEqual([
    ['en_HK:fresh', 'en_HK:today'],
    0,
  ]);
  leave();
  expect(focus()).toEqual(['Today false', 'Fresh false']);
});

it('returns to the first tab if the current one is removed, and offers a retry on a tab without modules', () => {
  store.dispatch(load());
  open();
  press('Fresh');
  // This removes the open tab, and the text '[{' is not valid JSON, so the remaining tab has no
  // modules.
  dispatch(CustomModuleActions.setCustomConfig([{ ...tab('Today', 'today'), configJson: '[{' }]));
  expect(screen.getByRole('tab', { name: 'Today' })).toHaveAttribute('aria-selected', 'true');
  expect(store.getState().customModuleStore.homePageNumber).toBe(0);
  fireEvent.click(screen.getByText('Try again'));
  expect(sent('GET_CUSTOM_CONFIG')).toHaveLength(1);
});

it('replaces a module that the shop has changed, which would otherwise keep its old products', async () => {
  CustomModuleRegistry.SwiperModule = function Products({ config }) {
    // The state keeps the first value it was given, so new text can only appear if the module is
    // mounted anew.
    const [loaded] = useState(config.mode);
    return <Text>{`Products of ${loaded}`}</Text>;
  };
  store.dispatch(load());
  open();
  await pass(5000);
  expect(screen.getAllByText('Products of Today')).toHaveLength(2);
  const [today, ...others] = shop();
  // `replace` with a string changes only the first match, so one banner becomes 'Tomorrow' and the
  // other keeps its config and its old text.
  const configJson = today?.configJson.replace('Today', 'Tomorrow');
  dispatch(CustomModuleActions.setCustomConfig([{ ...today, configJson }, ...others] as never, [], links));
  await pass(5000);
  expect(screen.getAllByText(/^Products of/).map(({ textContent }) => textContent)).toEqual([
    'Products of Tomorrow',
    'Products of Today',
  ]);
});

it('neither re-renders nor requests anything when the same page is loaded again', () => {
  store.dispatch(load());
  open();
  const before = [onRender.mock.calls.length, actions.length];
  dispatch(load());
  // The one additional action is the load itself.
  expect([onRender.mock.calls.length, actions.length]).toEqual([before[0], (before[1] ?? 0) + 1]);
});

it('requests its products again when it is pulled down, and on another day, because prices change', async () => {
  const rice = { title: { en: 'Rice' }, productCodes: ['100101'], targetConfigV2: { en: {} } };
  const configJson = JSON.stringify([{ id: 'activityModule', config: { itemList: [rice] } }]);
  store.dispatch(CustomModuleActions.setCustomConfig([{ ...tab('Today', 'today'), configJson }], [], []));
  open();
  await pass(1000);
  const searches = () => sent('MULTI_SEARCH_PRODUCT_LIST').length;
  expect(searches()).toBe(1);
  const touch = (pageY: number) => ({ changedTouches: [{ identifier: 0, pageX: 0, pageY }] });
  // Without a connection, the page keeps its old products.
  for (const hasFailed of [true, false]) {
    // A pull of 160 pixels, from 400 to 560, is enough to refresh the page.
    fireEvent.touchStart(screen.getByText('Rice'), touch(400));
    fireEvent.touchMove(screen.getByText('Rice'), touch(560));
    await pass(1000);
    // These three actions imitate a reload. Loading has to change for the page's effect to run,
    // and the failure must be set before loading ends, because the effect reads it at that moment.
    dispatch(CustomModuleActions.setHomeLoading(true));
    dispatch(CustomModuleActions.setHasHomeFailed(hasFailed));
    dispatch(CustomModuleActions.setHomeLoading(false));
    await pass(1000);
    expect(searches()).toBe(hasFailed ? 1 : 2);
  }
  const returnAt = (time: string) => {
    // The page reads the date while it renders. A new `buConfig` object makes it render, as a
    // return to the app would.
    vi.setSystemTime(time);
    dispatch(BaseActions.getBuConfigFromCmsSuccess({}));
    return searches();
  };
  dispatch(PromotionActions.setHomePagePromotionGoods([{ code: 'BP_1' }], 'BUYITAGAIN', undefined, 0));
  const days = ['2126-12-27T08:00+08:00', '2126-12-27T23:00+08:00', '2126-12-28T08:00+08:00'];
  // The two pulls left the count at 2. The first date adds a request, the evening of the same day
  // adds none, and the next morning adds another.
  expect(days.map(returnAt)).toEqual([3, 3, 4]);
  expect(store.getState().promotion.homePagePromotionGoods).toEqual({});
  // What is still missing would also be requested when the connection is back.
  const newest = sent('MULTI_SEARCH_PRODUCT_LIST').at(-1);
  await act(async () => (newest as ReturnType<typeof SearchActions.multiSearchProductList>).onSuccess?.([], null));
  dispatch(BaseActions.setConnection('none'));
  // Offline, the page keeps its old day, so the count stays at 4. The connection alone then brings
  // the fifth request, without another return to the app.
  expect(returnAt('2126-12-29T08:00+08:00')).toBe(4);
  dispatch(BaseActions.setConnection('wifi'));
  expect(searches()).toBe(5);
});

it('keeps the compact header if another screen covers the page before scrolling has ended', async () => {
  store.dispatch(load());
  open();
  const header = screen.getByTestId(TestIds.homeViewRenderTabbar);
  // Takes the first element that can scroll vertically, which is the page's list.
  const [list] = [...document.querySelectorAll('*')].filter((one) => getComputedStyle(one).overflowY === 'auto');
  // There is no layout in the test, so the sizes are set by hand. They are configurable because
  // they are defined twice.
  const scroll = (scrollTop: number, offsetHeight: number) => {
    for (const [name, value] of Object.entries({ scrollTop, offsetHeight }))
      Object.defineProperty(list, name, { value, configurable: true });
  };
  expect(header).toHaveStyle({ height: `${TALL_HEADER_HEIGHT}px` });
  scroll(1000, 600);
  fireEvent.scroll(list as Element);
  leave();
  // A covered list can report zeros. They must not be taken for a scroll back to the top, which
  // would bring the tall header back.
  scroll(0, 0);
  await pass(1000);
  expect(header).toHaveStyle({ height: `${COMPACT_HEADER_HEIGHT}px` });
});

it('opens the quick links after the tabs', () => {
  store.dispatch(load());
  open();
  fireEvent.click(screen.getByRole('link', { name: 'Deals' }));
  // The link's own parameters are passed on together with the page it was opened from.
  expect(linkHandlers.handleModuleLink).toHaveBeenCalledWith({ params: { routeFrom: 'Homepage', value: 'PMLAND' } });
  expect(screen.getByRole('tab', { name: 'Today' })).toHaveAttribute('aria-selected', 'true');
});

it('opens a requested tab, or scrolls to its top if it is already open', () => {
  store.dispatch(load());
  open();
  const toTop = vi.fn();
  EventEmitter.on('HomePageGoToTop', toTop);
  // The unknown page is ignored, the first 'fresh' opens the tab, and only the second one scrolls
  // to the top.
  for (const page of ['nowhere', 'fresh', 'fresh']) act(() => EventEmitter.emit('HomePageGoToTabByCode', page));
  expect(screen.getByRole('tab', { name: 'Fresh' })).toHaveAttribute('aria-selected', 'true');
  expect([toTop.mock.calls.length, sent('SET_HOME_PAGE_NUMBER').length]).toEqual([1, 2]);
  EventEmitter.off('HomePageGoToTop', toTop);
});

// Parts are compared as numbers: 7.9.0 is older than 7.18, although it sorts after it as text. A
// missing part is accepted, and a version that is not a number counts as old.
it.each([
  ['7.17.9', false],
  ['7.18', true],
  ['7.9.0', false],
  ['8.0', true],
  ['next', false],
])('shows the wishlist tutorial in version %s: %s', (version, isNew) =>
  expect(versionHasWishlists(version)).toBe(isNew),
);
