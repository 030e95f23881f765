/*
 * Checks the helpers of the home page: reading its configured modules, quick links, tab names and
 * popup banner, plus links to listings, the scanner's introduction and deferred work. Module
 * configuration arrives as JSON text of uncertain quality, so many cases pass incomplete or
 * wrongly typed data and expect a usable result. The tests are independent, except that globals
 * and timers replaced by one are restored after each.
 */
import { afterEach, expect, it, vi } from 'vitest';
import type { InsiderPopupBanner, ModuleItem } from '@/services/home/records';
import { transformPathToQuery } from '../listing/transformPathToQuery';
import { checkIfGoTutorPage } from '../scan/checkIfGoTutorPage';
import { filterExceptionData, getExtend, getStyle, parseModules } from './moduleConfig';
import { popupBannerOf } from './popupBanner';
import { getNavigationModuleBottomSheetData, quickLinksOf } from './quickLinks';
import { runWhenIdle } from './runWhenIdle';
import { analyticsNameOf } from './tabs';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

// Modules treat missing texts differently: an image falls back to another language, while a
// `systemModule` item without a Chinese title is dropped. The `heroBannerModule` list passes
// through unchanged.
it.each<[string, ModuleItem[], ModuleItem[]]>([
  ['imageModule', [{ uri: { en: 'a' } }, {}], [{ uri: { zt: 'a' } }, {}]],
  ['textNavModule', [{ text: { zh: 'a', zt: '' } }], [{ text: { zt: 'a' } }]],
  ['posterModule', [{ classify: { categoryCode: '1' } }, { classify: {} }], [{ classify: { categoryCode: '1' } }]],
  ['systemModule', [{ title: { en: 'a' } }, { title: { zt: 'b' } }], [{ title: { zt: 'b' } }]],
  ['heroBannerModule', [{ uri: { en: 'a' } }], [{ uri: { en: 'a' } }]],
])('selects what a %s shows in Chinese', (id, itemList, shown) => {
  expect(filterExceptionData({ id, lang: 'zt', config: { itemList } })).toEqual(shown);
});

it('parses sizes that were entered as text, and ignores invalid ones', () => {
  expect(getStyle({ height: '120', radius: '8', marginLeftRight: '5' })).toEqual({
    height: 120,
    borderRadius: 8,
    marginHorizontal: 10,
    marginBottom: 15,
  });
  // An empty height is left out entirely, not turned into 0, which would collapse the module.
  expect(getStyle({ height: '' })).toEqual({ marginHorizontal: 0, marginBottom: 15 });
  expect(getExtend(getStyle({ height: 120, radius: 8 }))).toEqual({ borderRadius: 8 });
});

// The last two texts are valid JSON but no list, so parsing without an error is not enough.
it.each([undefined, '', '[{', '{}', 'null'])('finds no modules in %o', (text) =>
  expect(parseModules(text)).toBeUndefined(),
);

it('ignores spaces around codes and empty rows, with which a search finds nothing or all products', () => {
  const itemList = [{ productCodes: [' BP_1 ', ''], categoryCodes: [' '] }];
  expect(parseModules(JSON.stringify([{ id: 'haggleModule', config: { itemList } }]))).toEqual([
    { id: 'haggleModule', config: { itemList: [{ productCodes: ['BP_1'], categoryCodes: [] }] } },
  ]);
});

// The list goes through both functions, so the test holds whichever of them turns the object into
// a list.
it.each([
  ['', []],
  [{ first: { uid: '1' } }, [{ uid: '1' }]],
])('opens the home page even if the quick links are %o instead of a list', (itemList, links) => {
  const modules = parseModules(JSON.stringify([{ id: 'quickLinkButtonModule', config: { itemList } }]));
  expect(quickLinksOf(modules)).toEqual(links);
});

it('groups quick links into their sections, with ungrouped ones at the end', () => {
  // "x" matches no group, so it joins the item without a group in the last, untitled section,
  // which makes two.
  const items = ['b', 'x', 'a', undefined].map((quickLinkGroup) => ({ quickLinkGroup }));
  const group = (id: string, sequence?: number) => ({
    id,
    sequence,
    details: [{ languageKey: 'en', value: `To ${id}` }],
  });
  // Group "c" has no sequence and follows the numbered ones. It is kept although it has no items.
  const sections = getNavigationModuleBottomSheetData(items, [group('c'), group('b', 2), group('a', 1)], 'en');
  expect(sections.map(({ groupTitle, iconList }) => [groupTitle, iconList.length])).toEqual([
    ['To a', 1],
    ['To b', 1],
    ['To c', 0],
    ['', 2],
  ]);
});

it.each([
  [{ templetName: 'Wine \\u0026amp; cheese ' }, 'Wine & cheese'],
  [{ templetName: 'A', templetNameV2: '{"en":"Fresh","zt":"新鮮"}' }, 'Fresh'],
  [{ templetName: 'A', templetNameV2: { zt: '新鮮' } }, '新鮮'],
  [{ templetName: 'A', templetNameV2: '{' }, 'A'],
  [{}, ''],
])('reports the tab %o as "%s"', (tab, name) => expect(analyticsNameOf(tab)).toBe(name));

/**
 * `day` must be a single digit, because the date is built with a fixed zero before it.
 */
const campaign = (
  uid: string,
  displayPriority: number,
  day: number,
  hasPicture: InsiderPopupBanner['shouldDisplayMediaOnApp'] = true,
): InsiderPopupBanner => ({
  uid,
  displayPriority,
  creationTimeFromExternalSystem: `2026-01-0${day}T00:00:00+08:00`,
  shouldDisplayMediaOnApp: hasPicture,
  mediaForApp: { url: '/a.svg' },
});
const slot = (...component: InsiderPopupBanner[]) => ({
  position: 'Web3PopupBanner',
  slotId: 'Web3RevisedPopupBannerSlot',
  components: { component },
});
// A lower `displayPriority` is more urgent, and the creation time decides between equals. The flag
// can also be text, and "false" would pass a plain truthiness check. The slot outranks the
// priority: "last" wins with 9 against 1, and the empty slot after it is passed over.
it.each([
  ['the most urgent', [slot(campaign('late', 2, 1), campaign('urgent', 1, 2))], 'urgent'],
  ['the older of two', [slot(campaign('new', 1, 2), campaign('old', 1, 1))], 'old'],
  ['the one with an image', [slot(campaign('plain', 1, 1, false), campaign('picture', 2, 2))], 'picture'],
  [
    'the one whose flag is "true", not "false"',
    [slot(campaign('plain', 1, 1, 'false'), campaign('picture', 2, 2, 'true'))],
    'picture',
  ],
  ['none without an image', [slot(campaign('plain', 1, 1, false))], undefined],
  ['the one in the last slot', [slot(campaign('first', 1, 1)), slot(campaign('last', 9, 1)), slot()], 'last'],
  ['none from another position', [{ ...slot(campaign('a', 1, 1)), position: 'Footer' }], undefined],
])('pops up %s', (_, contentSlot, uid) => expect(popupBannerOf({ contentSlots: { contentSlot } })?.uid).toBe(uid));

// An unknown kind of page gives undefined, but a path without the leading slash gives an empty
// string, so callers can tell them apart.
it.each([
  ['/c/0501', '::category:0501'],
  ['/lc/0501', '::category:0501'],
  ['/b/newmoor', '::productBrandCode:newmoor'],
  ['/x/1', undefined],
  ['c/1', ''],
])('searches for the page %s with %s', (path, query) => expect(transformPathToQuery(path)).toBe(query));

it('explains the scanner only once', async () => {
  // The awaits run one after the other, so the second call sees what the first one remembered. An
  // earlier call elsewhere in these tests would make the first result false.
  expect([await checkIfGoTutorPage(), await checkIfGoTutorPage()]).toEqual([true, false]);
});

it('runs a callback later when the app is idle, unless it is cancelled', () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // Without `requestIdleCallback` the work has to go through a timer, which the fake clock
  // controls.
  vi.stubGlobal('requestIdleCallback', undefined);
  const done: string[] = [];
  runWhenIdle(() => done.push('kept'));
  // The trailing call invokes the returned cancel function at once, before any timer has run.
  runWhenIdle(() => done.push('taken back'))();
  expect(done).toEqual([]);
  vi.runAllTimers();
  expect(done).toEqual(['kept']);

  const cancel = vi.fn();
  // The stub returns the handle 7 and never runs the callback, so the test can check that exactly
  // this handle is cancelled.
  vi.stubGlobal('requestIdleCallback', () => 7);
  vi.stubGlobal('cancelIdleCallback', cancel);
  runWhenIdle(() => {})();
  expect(cancel.mock.calls).toEqual([[7]]);
});
