/*
 * Drives the popups the way the app does: a call on `Popup` or `alertError` opens one, clicks on
 * buttons found by their accessible name answer it, and mocks record what reached analytics,
 * navigation and the caller. The bare import of `./popups` matters, because running that module
 * installs the opener behind `Popup`. Error alerts and the tutorial depend on what is still open,
 * so tests close what they opened before they end. `advanceTime` moves the clock past closing and
 * automatic hiding.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { FeatureFlags } from '@/config/FeatureFlags';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import { NavigationService } from '@/navigation/NavigationService';
import * as storeReview from '@/platform/storeReview';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { advanceTime, renderUnderOverlays } from '../../tests/overlays';
import { alertError } from './popup/alerts';
import { captureOverlays } from './popup/overlayList';
import { type HidePopup, Popup } from './popup/Popup';
import './popups';

const { navigationRef } = NavigationService;
/**
 * A popup hands its callbacks the function that hides it. Used as the callback itself, this closes
 * the popup as soon as its button is pressed, so nothing stays open for the next test.
 */
const close = (hidden: HidePopup) => hidden();
const closing = { onOk: close, onCancel: close };
/**
 * Also asserts that the button exists, since `getAllByRole` throws when nothing matches. `at`
 * picks one of several buttons with the same name, by default the first.
 */
const press = (name: string | RegExp, at = 0) =>
  fireEvent.click(screen.getAllByRole('button', { name })[at] as Element);
const isThere = (text: string) => screen.queryByText(text) !== null;
/**
 * `void` drops the dispatched action, so the callback gives `act` nothing to wait for and the new
 * flags apply when this returns.
 */
const configure = (config: Record<string, boolean>) =>
  act(() => void store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config })));
/**
 * Openers may return a popup or a promise. `void` discards it, which keeps `act` synchronous: the
 * popup is drawn by the time `open` returns and can be queried on the next line.
 */
const open = (opening: () => unknown) => act(() => void opening());

beforeEach(() => {
  // Takes back flags that an earlier test switched on, such as the one for customer feedback.
  configure({});
  renderUnderOverlays(<Text>The shop</Text>);
});

describe('an alert', () => {
  it('reports its text to analytics, unless it is an element or empty', () => {
    const popup = vi.spyOn(UxcamEvents, 'messagePopupEvent');
    const error = vi.spyOn(FAEventLogger, 'sendErrorMessageEventLog');
    open(() => Popup.Alert({ ...closing, content: 'Sold out', error_code: 7, eventLabel: 'cart' }));
    press('OK');
    expect(popup).toHaveBeenLastCalledWith({ data: 'Sold out', delivery_method: '', eventLabel: 'cart' });
    expect(error).toHaveBeenLastCalledWith(
      expect.objectContaining({ message: 'Sold out', error_code: 7, eventAction: 'popup' }),
    );
    // Neither content is usable as an error message: the first is an element and not a string, the
    // second has no characters.
    for (const content of [<Text key="drawn">Drawn</Text>, '']) {
      open(() => Popup.Alert({ ...closing, content }));
      press('OK');
    }
    open(() => Popup.vopAlert({ ...closing, content: 'Quiet' }));
    press('OK');
    // The three `Alert` calls give three popup events, but only "Sold out" gives an error event.
    // `vopAlert` adds to neither count, although it draws the same body, because the opener
    // reports the kind `Alert` alone.
    expect([popup.mock.calls.length, error.mock.calls.length]).toEqual([3, 1]);
  });

  it('about an error is shown alone, and allows the next one however it was closed', async () => {
    // Asks for the third alert from within the button press that closes the first. It can appear
    // only if the first no longer blocks others at that moment.
    const confirmButton = vi.fn(() => alertError({ content: 'Third' }));
    open(() => {
      // An alert without text must not take the single place, or "First" would be turned away just
      // as "Second" is.
      alertError({ content: '' });
      alertError({ content: 'First', confirmButton });
      alertError({ content: 'Second' });
    });
    expect([isThere('First'), isThere('Second')]).toEqual([true, false]);
    press('OK');
    await advanceTime(300);
    expect([isThere('First'), isThere('Third')]).toEqual([false, true]);

    // React logs errors thrown while drawing. Silencing the console keeps the expected one out of
    // the test output.
    const consoleError = vi.spyOn(console, 'error').mockImplementation(() => {});
    press('OK');
    await advanceTime(300);
    const Broken = () => {
      throw new Error('The message cannot be drawn');
    };
    // This alert fails while it is drawn, so nobody can press its button. "Fourth" shows that it
    // gave up its place all the same.
    open(() => alertError({ content: <Broken /> }));
    open(() => alertError({ content: 'Fourth' }));
    expect(isThere('Fourth')).toBe(true);
    press('OK');
    await advanceTime(300);
    consoleError.mockRestore();
  });

  // The first three alerts pile up in the order quantity, login, payment, and are read back from
  // the top: payment, login, quantity. The fourth is an ordinary error that arrives while others
  // are open, so it does not appear among them.
  it('about money or an expired login opens above another one, whose button still works afterwards', async () => {
    const logIn = vi.fn();
    open(() => alertError({ content: 'The quantity could not be changed' }));
    open(() => alertError({ content: 'Please log in again', confirmButton: logIn, tokenExp: true }));
    open(() => alertError({ content: 'Your payment is in doubt', isPaymentAlert: true }));
    open(() => alertError({ content: 'The cart could not be loaded' }));
    await advanceTime(300);
    // Role queries skip whatever is hidden from assistive technology, so a single entry here means
    // that just the front alert can be reached.
    const texts = () => screen.getAllByRole('alertdialog').map(({ textContent }) => textContent);
    expect(texts()).toEqual([expect.stringContaining('Your payment is in doubt')]);
    press('OK');
    await advanceTime(300);
    expect(texts()).toEqual([expect.stringContaining('Please log in again')]);
    press('OK');
    await advanceTime(300);
    // The login button runs its callback once, even though the payment alert covered it in the
    // meantime.
    expect(logIn).toHaveBeenCalledOnce();
    expect(texts()).toEqual([expect.stringContaining('The quantity could not be changed')]);
    press('OK');
    await advanceTime(300);
  });

  it('about money stays open until it is read, even if a login that expired meanwhile closes the others', async () => {
    open(() => alertError({ content: 'Your payment has failed', isPaymentAlert: true }));
    // Captured while the payment alert is already open, so that alert is among the overlays this
    // function could close. It runs as the login alert's button and must spare the payment alert.
    const closeOld = captureOverlays();
    open(() => alertError({ content: 'Please log in again', confirmButton: closeOld, tokenExp: true }));
    press('OK');
    await advanceTime(300);
    expect([isThere('Please log in again'), isThere('Your payment has failed')]).toEqual([false, true]);
    press('OK');
    await advanceTime(300);
  });

  it('is not shown over the maintenance page, unless it is about money', async () => {
    vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
    // Makes the maintenance page the current route. The mocked `isReady` goes with it, so that the
    // navigator counts as able to answer.
    const front = vi.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key: '1', name: 'MaintainPage' });
    open(() => alertError({ content: 'The quantity could not be changed' }));
    open(() => alertError({ content: 'Your payment is in doubt', isPaymentAlert: true }));
    expect([isThere('The quantity could not be changed'), isThere('Your payment is in doubt')]).toEqual([false, true]);
    front.mockRestore();
    press('OK');
    await advanceTime(300);
  });

  it('opens the links of an HTML message, but only those to web pages', async () => {
    const urlTransform = vi.fn();
    setLinkRouter({ urlTransform });
    open(() =>
      Popup.Alert({
        ...closing,
        content: '<p>Read <a href="https://shop.example/late">why</a> or <a href="tel:1">call</a>.</p>',
      }),
    );
    // The links exist only after a dynamic import has finished, so clicking earlier would find
    // nothing.
    await act(() => vi.dynamicImportSettled());
    fireEvent.click(screen.getByText('call'));
    // The `tel:` link reaches no router and leaves the alert open. The `https:` link below is
    // routed as `INAPPURL` and closes the alert.
    expect([urlTransform.mock.calls.length, isThere('why')]).toEqual([0, true]);
    fireEvent.click(screen.getByText('why'));
    expect(urlTransform).toHaveBeenCalledWith({
      params: { contentType: 'INAPPURL', value: 'https://shop.example/late' },
    });
    expect(isThere('why')).toBe(false);
    // Takes the mock out of the router, which outlives this test.
    setLinkRouter({});
  });
});

it('shows one tutorial at a time, and continues at each tap', () => {
  const onOk = vi.fn(close);
  const tour = () => open(() => Popup.DeliveryFilterModal({ lang: 'EN', onOk }));
  tour();
  // This second call comes while the first tour is open and must do nothing. Two tours at once
  // would make `getByText` below throw on a double match.
  tour();
  for (const page of [1, 2, 3, 4]) {
    expect(screen.getByText(`${page}/4`)).toBeVisible();
    press('Continue');
  }
  expect([onOk.mock.calls.length, isThere('4/4')]).toEqual([1, false]);
  // Once the first tour is finished, a new one may open, and it starts again at page 1. The taps
  // after it close it, because the opener remembers the last tour beyond this test.
  tour();
  expect(isThere('1/4')).toBe(true);
  [1, 2, 3, 4].forEach(() => press('Continue'));
});

it('leaves some popups closed until their caller shows them', () => {
  const kinds = [
    () => Popup.ExpressConfirm({ ...closing, title: 'Waiting' }),
    () => Popup.GatewayConfirm({ ...closing, title: 'Waiting' }),
  ];
  for (const kind of kinds) {
    // The call returns the popup without showing it, so the title appears only after `show()`. The
    // result can be undefined, since the opener may refuse a kind.
    const popup = kind();
    expect(isThere('Waiting')).toBe(false);
    open(() => popup?.show());
    expect(isThere('Waiting')).toBe(true);
    press('OK');
  }
});

describe('the delivery consent popup', () => {
  // Serves both buttons, so the second argument alone tells consent from refusal.
  const answer = vi.fn<(hidden: HidePopup, consent: boolean) => void>(close);
  const ask = () => Popup.DeliveryConsentPopup({ onOk: answer, onCancel: answer });
  // `mockClear` forgets the calls but keeps `close` as the implementation. It returns the mock,
  // which is itself a function, and Vitest would run a function returned from `beforeEach` as
  // cleanup; `void` prevents that.
  beforeEach(() => void answer.mockClear());

  it('opens immediately with two buttons if customer feedback is enabled', () => {
    configure({ ENABLE_CUSTOMER_FEEDBACK: true });
    for (const name of ['No, thanks', 'Confirm']) {
      open(ask);
      press(name);
    }
    expect(answer.mock.calls.map(([, consent]) => consent)).toEqual([false, true]);
  });

  it('otherwise waits for its caller, and passes on whether its checkbox was ticked', () => {
    // No tap gives false, one gives true and two give false again. This also shows that each
    // opening starts unticked: had the tick of the second round survived, two more taps would end
    // in true.
    for (const taps of [0, 1, 2]) {
      open(() => ask()?.show());
      for (let tap = 0; tap < taps; tap += 1) fireEvent.click(screen.getByRole('checkbox'));
      press('Confirm');
    }
    expect(answer.mock.calls.map(([, consent]) => consent)).toEqual([false, true, false]);
  });
});

it('opens the tab of the selected delivery method', () => {
  const navigation = { navigate: vi.fn(), push: vi.fn() };
  // `isCC` sets the method that is selected at first, and the taps change it before OK.
  const choose = (isCC: boolean, ...taps: string[]) => {
    open(() => Popup.DeliveryMethodModal({ isCC, navigation, onOk: close }));
    for (const name of taps) fireEvent.click(screen.getByRole('radio', { name }));
    press('OK');
  };
  choose(true);
  choose(false, 'Click & collect');
  // Click & collect is pushed whether it was preselected or tapped. Home delivery uses `navigate`
  // instead, and with two taps the last one counts.
  expect(navigation.push.mock.calls).toEqual(Array(2).fill(['Delivery', { comeFrom: 'selectModal' }]));
  choose(false);
  choose(false, 'Click & collect', 'Home delivery');
  expect(navigation.navigate.mock.calls).toEqual(Array(2).fill(['Delivery', { comeFrom: 'selectModalHD' }]));
});

// Names are compared exactly: "party" differs from "Party", and a single space is not empty.
// Keeping the current name "Party" counts as a duplicate too.
it.each([
  ['', undefined, 'Please enter a name for the list'],
  ['Party', undefined, 'You already have a list with this name'],
  ['Party', { name: 'Party' }, 'You already have a list with this name'],
  ['party', undefined, undefined],
  [' ', undefined, undefined],
])('checks the list name "%s" (it was %o): %s', (name, currentWishlistName, problem) => {
  const onOk = vi.fn(close);
  // The second list has no name, which must neither break the comparison nor match.
  open(() => Popup.WishlistConfirm({ onOk, onCancel: close, wishList: [{ name: 'Party' }, {}], currentWishlistName }));
  fireEvent.change(screen.getByRole('textbox'), { target: { value: name } });
  press('OK');
  // A rejected name keeps the popup open with its message, so Cancel has to close it. An accepted
  // name is passed on unchanged, even a lone space.
  if (problem) {
    expect(screen.getByRole('alert')).toHaveTextContent(problem);
    expect(onOk).not.toHaveBeenCalled();
    press('Cancel');
  } else expect(onOk).toHaveBeenCalledWith(expect.any(Function), { name });
});

it('asks for an update once, however often the button is pressed', () => {
  let leave: HidePopup | undefined;
  // Keeps the hiding function instead of calling it, so the popup is still open at the second
  // press and has to ignore that press by itself.
  const onOk = vi.fn<(hidden: HidePopup, requested: true) => void>((hidden) => (leave = hidden));
  open(() => Popup.CodePushUpdatePopUp({ onOk }));
  press('Update');
  press('Update');
  expect(onOk.mock.calls).toEqual([[expect.any(Function), true]]);
  open(() => leave?.());
});

describe('a promotion from a silent push', () => {
  const push = (time?: number) => open(() => Popup.SlientPushModal({ message: 'Fruit', data, time, onOk: close }));
  const data = { eventName: 'Fruit week', actionType: 'PLP', action: '5' };

  it('disappears automatically, and does not take focus', async () => {
    const focused = document.activeElement;
    push();
    // A passing message must not pull the focus away from what the shopper is typing in.
    expect(document.activeElement).toBe(focused);
    // Without a `time` it lasts 2000 ms: still there after 1999, gone one later.
    await advanceTime(1999);
    expect(isThere('Fruit')).toBe(true);
    await advanceTime(1);
    expect(isThere('Fruit')).toBe(false);
    // With 5 it is still there after 4999 ms, so `time` counts seconds. The tap then closes it
    // before its time is up.
    push(5);
    await advanceTime(4999);
    expect(isThere('Fruit')).toBe(true);
    press('Fruit');
    expect(isThere('Fruit')).toBe(false);
  });

  it('opens its link', () => {
    const follow = vi.fn();
    setLinkRouter({ pushNotificationDeepLinkHandle: follow });
    const report = vi.spyOn(FAEventLogger, 'sendFAEventLog');
    push();
    press('View');
    // The link handler gets the push data unchanged, plus `routeFrom`. For analytics the event
    // name is in lower case.
    expect(follow).toHaveBeenCalledWith({ ...data, routeFrom: 'slientPushModal' });
    expect(report).toHaveBeenCalledWith(
      'select_promotion',
      expect.objectContaining({ source: 'qorel', promotion_name: expect.stringContaining('fruit week') }),
    );
    expect(isThere('Fruit')).toBe(false);
    setLinkRouter({});
  });
});

it("opens the cart's menu, and closes it when an entry is tapped", () => {
  const navigation = { navigate: vi.fn() };
  const showMore = vi.fn();
  const menu = () => open(() => Popup.CartButton({ visible: true, navigation, showMore, onOk: close }));
  for (const entry of ['Buy it again', 'My List', 'Close']) {
    menu();
    press(entry);
    expect(isThere('My List')).toBe(false);
  }
  // "Close" navigates nowhere, hence two calls for three entries, while `showMore` is called once
  // per round.
  expect(navigation.navigate.mock.calls).toEqual([['BuyItAgain'], ['WishList']]);
  expect(showMore).toHaveBeenCalledTimes(3);
});

// The two scores lie on either side of the limit: 3 leads to the feedback form, 4 to the store
// review.
it.each([
  { score: 3, pages: [['FeedbackForm']], reviews: 0 },
  { score: 4, pages: [], reviews: 1 },
])('after a rating of $score, asks for feedback or a review in the app store', ({ score, pages, reviews }) => {
  const review = vi.spyOn(storeReview, 'requestStoreReview').mockResolvedValue(undefined);
  const report = vi.spyOn(UxcamEvents, 'submitCheckoutRating');
  const push = vi.fn();
  const rating = () =>
    open(() => Popup.AppRatingColourPopup({ navigation: { push }, orderId: 'A1', memberID: '7', onOk: close }));
  rating();
  // With the rating flag off the opener returns nothing, so the same call shows the popup only
  // after the flag is mocked on.
  expect(isThere('Maybe later')).toBe(false);
  vi.spyOn(FeatureFlags, 'enableThankYouPageRating').mockReturnValue(true);
  rating();
  press(`Rated ${score} out of 5`);
  expect(isThere('Maybe later')).toBe(false);
  expect(report.mock.calls).toEqual([[{ rating_score: score, member_id: '7', order_id: 'A1' }]]);
  expect([push.mock.calls, review.mock.calls.length]).toEqual([pages, reviews]);
  // The second row needs this: a flag still mocked on would open the popup at its first,
  // unexpected call, and the counts of the spies would carry over.
  vi.restoreAllMocks();
});
