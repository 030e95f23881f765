/*
 * Tests the large banner carousel of the home page, together with the helpers that merge in
 * advertisements and check dates. Images are mocked, so a test can tell which ones were rendered
 * and whether they finish loading. The clock is faked and moved by hand, which makes the automatic
 * advance predictable. The request for advertisements is caught at the store's dispatch, and a
 * test delivers the answer when it suits. Analytics calls are replaced by spies, whose recorded
 * calls show which views and taps were counted.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useEffect } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import type { MaterialBannerItem } from '@/services/home/advertising';
import { materialRequest } from '@/services/home/materialRequest';
import type { ModuleItem } from '@/services/home/records';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import type { CustomModuleProps } from '../props';
import { HeroBannerModule } from './HeroBannerModule';
import { isCurrent, mergeBanners } from './heroBanners';

/**
 * The addresses of all images rendered since the last clear. It is shared by the tests, so a test
 * that looks at it clears it first.
 */
const drawn = new Set<unknown>();
let hasPictures = true;
// Only Image is replaced. The rest of the module stays real.
vi.mock('@/components/kit/image', async (original) => ({
  ...(await original<object>()),
  Image: ({ source, onLoadEnd }: { source: { uri: string }; onLoadEnd?: () => void }) => {
    drawn.add(source.uri);
    // Reports the end of loading right after mounting, or not at all while hasPictures is false,
    // as if the image were still on its way.
    useEffect(() => (hasPictures ? onLoadEnd?.() : undefined), [onLoadEnd]);
  },
}));

/**
 * One of the shop's own banners. Its name serves as image, label and link, so a test can recognise
 * it by any of them.
 */
const banner = (name: string): ModuleItem => ({
  uri: { en: `/${name}.jpg` },
  altText: { en: name },
  targetConfigV2: { en: { label: name, params: { value: name } } },
});
const link = (value: string) => ({ label: value, params: { value }, accessToken: 'token' });
/**
 * Unlike the shop's own banners, an advertisement has addresses for counting views and taps, and a
 * position that may be a number or a string.
 */
const advertisement = (name: string, page_index?: number | string): MaterialBannerItem => ({
  uri: { en: `/${name}.jpg`, zt: `/${name}.jpg` },
  altText: { en: name },
  targetConfigV2: { en: link(name), zt: link(name) },
  onShowEvent: `https://ad.example/show?l=${name}`,
  onClickEvent: `https://ad.example/click?l=${name}`,
  accessToken: 'token',
  page_index,
});

// Positions count from 1 in the merged list, not among the shop's banners. With x at 1 and y at 3,
// the banners a and b take places 2 and 4. The first case also passes the advertisements out of
// order and one position as a string.
it.each([
  ['in the positions that they were sold for', [advertisement('y', 3), advertisement('x', '1')], ['x', 'a', 'y', 'b']],
  ['first if they have no position', [advertisement('x', 1), advertisement('y')], ['x', 'y', 'a', 'b']],
  ['last if their position is beyond the end', [advertisement('x', 9)], ['a', 'b', 'x']],
])('puts advertisements %s', (_, advertisements, order) => {
  const merged = mergeBanners([banner('a'), banner('b')], advertisements);
  expect(merged.map(({ altText }) => altText?.en)).toEqual(order);
});

// The clock stands at noon, and a banner whose end date is that same day is already hidden, so the
// end date itself is not included. A start date alone is enough to show a banner, but an end date
// alone is not.
it.each([
  [{}, true],
  [{ startDate: '2026-01-01' }, true],
  [{ startDate: '2026-01-01', endDate: '2026-01-03' }, true],
  [{ startDate: '2026-01-01', endDate: '2026-01-02' }, false],
  [{ startDate: '2026-01-03', endDate: '2026-01-04' }, false],
  [{ endDate: '2026-01-04' }, false],
])('shows a banner with the dates %o: %s', (dates, isShown) => {
  vi.useFakeTimers({ now: Date.parse('2026-01-02T12:00:00Z') });
  expect(isCurrent(dates)).toBe(isShown);
});

/**
 * The spies replace the real functions, so nothing is sent. Clearing the mocks before each test
 * empties their calls and keeps these replacements.
 */
const reportViews = vi.spyOn(FAEventLogger, 'sendFAViewPromotionEventlog').mockImplementation(() => {});
const selected = vi.spyOn(FAEventLogger, 'sendSelectPromotionEventLog').mockImplementation(() => {});
const counted = vi.spyOn(FAEventLogger, 'sendVantroViewPromoLog').mockImplementation(() => {});
vi.spyOn(materialRequest, 'get').mockResolvedValue({});
/**
 * Stands for both ways of following a link, so a test need not know which one a banner takes.
 */
const opened = vi.fn();

/** Answers the last request for advertisements. */
let answer: (banners: readonly MaterialBannerItem[]) => void;
beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  setLinkRouter({ handleModuleLink: opened, handleDeeplinkJump: opened });
  const { dispatch } = store;
  // Keeps the success callback of the request for advertisements and still passes each action on
  // to the real dispatch.
  vi.spyOn(store, 'dispatch').mockImplementation((action) => {
    if (action.type === 'GET_MATERIAL_HOME_SLIDER')
      answer = (action as never as { onSuccess: typeof answer }).onSuccess;
    return dispatch(action);
  });
});
afterEach(() => {
  // Without this, the next beforeEach would pick up the mock as the real dispatch, and the mock
  // would then call itself without end.
  vi.mocked(store.dispatch).mockRestore();
  vi.useRealTimers();
});

function open(names: readonly string[], props: Partial<CustomModuleProps> = {}) {
  const config = { itemList: names.map(banner), componentId: 'heroBannerModule', style: {} } as never;
  render(<HeroBannerModule config={config} lang="en" isFocus titleEn="Today" {...props} />, { wrapper: App });
}
/**
 * Queries by role skip elements that are hidden from assistive technology, so only the current
 * banner is expected here. It throws if there is no button at all.
 */
const front = () => screen.getAllByRole('button').map((one) => one.getAttribute('aria-label'));
/**
 * The async variant also lets promises settle between timers, and act applies the resulting state
 * updates before the test goes on.
 */
const pass = (time: number) => act(() => vi.advanceTimersByTimeAsync(time));

it('advances automatically while its page is focused, and returns from the last banner to the first', async () => {
  open(['a', 'b']);
  const order = [front()];
  for (let turn = 0; turn < 2; turn++) {
    await pass(5000);
    order.push(front());
  }
  expect(order).toEqual([['a'], ['b'], ['a']]);
});

it('does not advance in a hidden browser tab, where advertisements would count as seen', async () => {
  open(['a', 'b']);
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  await pass(5000);
  const whileHidden = front();
  visibility.mockRestore();
  // The same 5 seconds that had no effect in the hidden tab now move the carousel by one banner.
  await pass(5000);
  expect([whileHidden, front()]).toEqual([['a'], ['b']]);
});

it('requests only the first image, and does not advance before it has loaded', async () => {
  hasPictures = false;
  drawn.clear();
  open(['a', 'b', 'c']);
  // Nearly two turns of 5 seconds pass, yet the first banner stays because its image never reports
  // that it has loaded.
  await pass(9000);
  expect([front(), drawn.size]).toEqual([['a'], 1]);
  // The flag is shared, and the later tests need images that load.
  hasPictures = true;
});

it('does not wait for the image of a first banner that has none', async () => {
  const config = { itemList: [{ ...banner('a'), uri: { en: '' } }, banner('b')], style: {} } as never;
  open([], { config });
  await pass(5000);
  expect(front()).toEqual(['b']);
});

it('does not re-render banners that stay in place', async () => {
  open(['a', 'b', 'c', 'd', 'e', 'f']);
  drawn.clear();
  await pass(5000);
  // Only the old banner, the new one and the image of the next one are rendered.
  expect([...drawn]).toEqual(['a', 'b', 'c'].map((name) => expect.stringContaining(`/${name}.jpg`)));
});

it('does not advance on a page that is not focused', async () => {
  open(['a', 'b'], { isFocus: false });
  await pass(20_000);
  expect(front()).toEqual(['a']);
});

it('reports the banners once, even without advertisements', () => {
  open(['a', 'b']);
  // Even an empty answer triggers the report, which holds both banners in one call, numbered from
  // 0.
  act(() => answer([]));
  expect(reportViews.mock.calls).toMatchObject([
    [[{ creative_slot: 'homepage_today_herobanner_0' }, { creative_slot: 'homepage_today_herobanner_1' }]],
  ]);
});

it('keeps the current banner when advertisements arrive, and counts each view of an advertisement', async () => {
  open(['a', 'b']);
  await pass(2000);
  // The order becomes x, a, y, b. The current banner a moves from index 0 to 1 and stays in front,
  // so x is not counted although it now comes first.
  act(() => answer([advertisement('x', 1), advertisement('y', 3)]));
  expect([front(), counted.mock.calls]).toEqual([['a'], []]);
  // The next banner after a is y, so its view is the first to be counted.
  await pass(5000);
  expect([front(), counted.mock.calls.map(([shown]) => shown.onShowEvent)]).toEqual([
    ['y'],
    ['https://ad.example/show?l=y'],
  ]);
  fireEvent.click(screen.getByRole('button', { name: 'y' }));
  expect(selected.mock.calls).toMatchObject([[{ promotion_name: '__y' }]]);
  expect(opened).toHaveBeenCalledOnce();
});

it('counts the view of an advertisement that is tapped beside the current banner', () => {
  open(['a', 'b']);
  // The order becomes a, x, y, b, so x lies beside the current banner a. Tapping it counts its
  // view, although a stays in front.
  act(() => answer([advertisement('x', 2), advertisement('y', 3)]));
  fireEvent.click(screen.getByLabelText('x'));
  expect([front(), counted.mock.calls]).toEqual([['a'], [[expect.objectContaining({ page_index: 2 }), undefined]]]);
});

it.each([
  ['the only advertisement', [advertisement('x', 1)]],
  ['the first of two advertisements', [advertisement('x', 1), advertisement('y', 2)]],
])('counts the view of %s once, also beside a single banner', async (_, advertisements) => {
  open(['a']);
  // At the start of the app, the token arrives later than the page.
  act(() => void store.dispatch(BaseActions.setMaterialToken('token')));
  // In both cases the order starts with x and a, so x takes over index 0 from the single banner.
  // The second that follows is too short for an advance.
  act(() => answer(advertisements));
  await pass(1000);
  expect([front(), counted.mock.calls]).toEqual([['x'], [[expect.objectContaining({ page_index: 1 }), 'token']]]);
});

it('replaces a banner that has expired since the page was opened', () => {
  const time = (minutes: number) => new Date(Date.now() + minutes * 60_000).toISOString();
  const itemList = [
    { ...banner('today'), startDate: time(-1), endDate: time(1) },
    { ...banner('tomorrow'), startDate: time(1), endDate: time(9) },
  ];
  // Builds a new element at each call, because React skips an element that is identical to the
  // previous one.
  const module = () => <HeroBannerModule config={{ itemList, style: {} } as never} lang="en" isFocus />;
  const { rerender } = render(module(), { wrapper: App });
  const before = front();
  // After two minutes the first banner has ended and the second has begun. The key of the module
  // goes from "true,false" to "false,true", so the rerender starts afresh with the other banner.
  vi.setSystemTime(time(2));
  rerender(module());
  expect([before, front()]).toEqual([['today'], ['tomorrow']]);
});

it('takes up no space without the shop’s own banners', () => {
  open([]);
  // An advertisement alone is not shown, and no view is reported either.
  act(() => answer([advertisement('x', 1)]));
  expect([screen.queryByRole('button'), reportViews.mock.calls]).toEqual([null, []]);
});
