/*
 * Checks how the web view's navigation decides between loading a page, opening a screen of the app
 * and closing. The link router is replaced by a spy that claims product links, and `open` gives
 * each test fresh visits plus a log of the calls to go back or close. The tests then feed in URLs
 * as a phone would report them, and compare the log and the number of questions to the router.
 */
import { expect, it, vi } from 'vitest';
import * as links from '@/navigation/links/DeepLinkRouter';
import '../../../tests/links';
import { createWebNavigation } from './webNavigation';

const SHOP = 'https://shop.example';
const START = `${SHOP}/en/recipes`;
const RECIPE = `${SHOP}/en/recipes/soup`;
const PRODUCT = `${SHOP}/en/p/1`;

/**
 * False means that a screen has opened, so the page must not load. Here that happens just for
 * links with `/p/` in them.
 */
const opened = vi.spyOn(links, 'handleModuleLink').mockImplementation((link) => !link?.params?.value?.includes('/p/'));

function open() {
  // Clears the counted calls but keeps the fake answer, since the spy is shared by all tests here.
  opened.mockClear();
  const did: string[] = [];
  const visits = createWebNavigation(START, () => void did.push('close'));
  visits.setView({ goBack: () => void did.push('back'), stopLoading: () => {} });
  return { visits, did };
}

// The last column counts questions to the router. The start page, `appwebview=true` and `/promo`
// are settled before it is asked.
it.each([
  [START, true, [], 0],
  [`${SHOP}/en/any?appwebview=true`, true, [], 0],
  [`${SHOP}/en/promo/may`, true, [], 0],
  [RECIPE, true, [], 1],
  [PRODUCT, false, ['back'], 1],
  [`${SHOP}/BACK_BUTTON`, false, ['close'], 0],
  ['', false, [], 0],
])('decides whether %s loads', (url, loads, effects, questions) => {
  const { visits, did } = open();
  expect([visits.mayLoad(url), did, opened.mock.calls.length]).toEqual([loads, effects, questions]);
});

it('opens a screen once per tap, however often a phone reports its URL', () => {
  const { visits } = open();
  visits.mayLoad(PRODUCT);
  // The page had started to load before the app could stop it.
  visits.handleNavigation({ url: PRODUCT, canGoBack: true });
  // The URL has not changed since the last report, so the stored answer still holds and the router
  // is not asked.
  visits.handleNavigation({ url: PRODUCT, canGoBack: true });
  expect(opened).toHaveBeenCalledTimes(1);
  visits.mayLoad(PRODUCT);
  expect(opened).toHaveBeenCalledTimes(2);
});

it('opens a screen at each tap on a link that changes the URL without loading a page', () => {
  const { visits, did } = open();
  // The second PRODUCT reuses the stored answer. Moving on to START drops it, so the third asks
  // again: two questions, but three steps back.
  for (const url of [PRODUCT, PRODUCT, START, PRODUCT, START])
    visits.handleNavigation({ url, canGoBack: url !== START });
  expect(opened).toHaveBeenCalledTimes(2);
  expect(did).toEqual(['back', 'back', 'back']);
});

it.each([
  ['the first page', { url: START, canGoBack: true }, false],
  ['a page with no history entry before it', { url: RECIPE, canGoBack: false }, false],
  ['the maintenance page', { url: `${SHOP}/maintenance`, canGoBack: true }, false],
  ['any other page', { url: RECIPE, canGoBack: true }, true],
])('decides whether going back from %s stays in the web view', (_, visit, staysHere) => {
  const { visits, did } = open();
  // The router lets RECIPE load, so this call adds no step back of its own to the log.
  visits.handleNavigation(visit);
  expect([visits.goBack(), did]).toEqual([staysHere, staysHere ? ['back'] : []]);
});
