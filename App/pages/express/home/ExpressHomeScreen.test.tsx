/*
 * Renders the express home page against a sandbox shop and checks what it tells about delivery.
 * The open helper sets the clock, signs a member in, loads an express cart, and only then applies
 * quota, area and failures, so that the setup itself is not disturbed by them. Popups are not
 * drawn; their titles are collected in `messages`, which `service` appends to the texts on the
 * page. The tests cover the state at opening, a return to the app after closing time, late
 * translations, and leaving while a request is pending.
 */
import { act, cleanup, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setPopupOpener, type PopupOptions } from '@/components/popup/Popup';
import { NavigationService } from '@/navigation/NavigationService';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { dispatchAsync } from '@/store/dispatchAsync';
import { backToStandardMode } from '@/store/express/backToStandardMode';
import CustomModuleActions from '@/store/home/slice';
import { TestIds } from '@/utils/testIds';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { goShopping } from '../../../../tests/shopper';
import { TestProviders } from '../../../../tests/TestProviders';
import ExpressHomeScreen from './ExpressHomeScreen';

/**
 * One sandbox serves every test here, so open sets the area, the quota cookie and the failure anew
 * each time instead of relying on defaults.
 */
const shop = openSandbox();
let messages: unknown[];

// Only Date is faked. Real timers keep running, so waiting for requests and for vi.waitFor still
// works while the hour is fixed.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
// The page is unmounted before the real clock returns, so it never renders with the actual date.
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

/**
 * Everything is optional; an empty day means 15:00, free timeslots and an address inside the
 * delivery area.
 */
interface Day {
  time?: string;
  /** "today" or "tomorrow": the last day that is fully booked. */
  quota?: string;
  /** Area of the member's address. */
  area?: string;
  /** How requests fail after the setup. */
  failure?: string;
  /**
   * Replaces the default as a whole: an empty object means that no delivery time is set.
   */
  settings?: { DELIVERY_TIME?: number };
}

/** Opens the express home page for a member with an express cart. */
async function open({ time = '15:00', quota = '', area, failure = '', settings = { DELIVERY_TIME: 45 } }: Day = {}) {
  // The explicit offset makes the hour the shop's own, whatever time zone the tests run in.
  vi.setSystemTime(`2027-02-05T${time}:00+08:00`);
  const { store, cart } = await goShopping(shop, { isMember: true, lines: { 301000: 1 } });
  // Read before the express cart is requested, so a later test can tell whether the shopper got
  // this cart back.
  const standard = cart().currentCart.code;
  // An opening hour of 8 differs from the 10:00 of the timeslots, which reveals which source the
  // page used. At 08:30 the settings give 9:15 as delivery time, whereas the timeslots would still
  // count as closed.
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ HOME_EXPRESS: { STORE_START_TIME: 8, ...settings } }));
  await dispatchAsync((resolve, reject) => CartActions.getExpressCart({}, () => resolve(), reject));
  // Changed for all members on each call, because an area left over from an earlier test would
  // otherwise remain.
  for (const { addresses } of shop.members.members) for (const address of addresses) address.area = area ?? 'HKI';
  const { fetch } = shop.commerce;
  shop.commerce.fetch = (request, ...rest) => {
    // The quota travels as a cookie on each request made from here on; requests of the setup above
    // were sent without it.
    request.headers.set('Cookie', `sandbox-quota=${quota}`);
    return fetch(request, ...rest);
  };
  shop.failure = failure;
  messages = [];
  // The returned object stands in for a popup handle that is never open, so code that shows or
  // hides it keeps working.
  setPopupOpener((_, options: PopupOptions & { title?: unknown }) => {
    messages.push(options.title);
    return { show() {}, hidden() {}, isOpen: () => false };
  });
  render(
    <TestProviders store={store}>
      <Screens of={{ Tab: null, ExpressHomeScreen }} />
    </TestProviders>,
  );
  act(() => NavigationService.push('ExpressHomeScreen' as never));
  return { store, cart, standard };
}

/**
 * Gives undefined for an element that is not on the page, but an empty string for one that is
 * there without text. The expectations below rely on that difference.
 */
const textOf = (id: string) => screen.queryByTestId(id)?.textContent;
/**
 * The order is the time line, the notice, the remark of the narrowed strip, and then any popup
 * titles. At most one notice and one remark are on the page, so the first id found is the right
 * one.
 */
const service = () => [
  textOf(TestIds.deliveryExpressModeTextHomeQuotaFullTime),
  textOf(TestIds.deliveryExpressModeTextHomeErrorCloseAlert) ??
    textOf(TestIds.deliveryExpressModeTextHomeErrorQuotaFull),
  textOf(TestIds.deliveryExpressModeTextBUConfigDeliveryTime) ??
    textOf(TestIds.deliveryExpressModeTextClosedUntil) ??
    textOf(TestIds.deliveryExpressModeTextExceedsDeliveryQuota),
  ...messages,
];

const CLOSED = 'We are closed now, but you can already fill your cart.';
const FULL = 'Express delivery is fully booked for now.';
// Times add the 45 minutes to the later of now and opening: 09:00 counts from 10:00 and gives
// 10:45, while 21:59 gives 22:44, past the closing hour. One minute decides at both ends, 08:59
// against 09:00 and 21:59 against 22:00.
it.each<[string, Day, (string | undefined)[]]>([
  ['closed', { time: '08:59' }, ['Next delivery from FRI 10:00', CLOSED, 'Closed now']],
  ['within the hour before opening', { time: '09:00' }, ['At your door by FRI 10:45', undefined, '45-min delivery']],
  ['open', { time: '21:59' }, ['At your door by FRI 22:44', undefined, '45-min delivery']],
  ['open, without a setting for the delivery time', { settings: {} }, ['', undefined, '']],
  ['closed again', { time: '22:00' }, ['Next delivery from SAT 10:00', CLOSED, 'Closed now']],
  ['full today', { quota: 'today' }, [undefined, FULL, 'Fully booked', 'Today is fully booked']],
  [
    'full tomorrow too',
    { quota: 'tomorrow' },
    [undefined, FULL, 'Fully booked', 'Today and tomorrow are fully booked'],
  ],
  [
    'outside the delivery area',
    { area: 'NT' },
    ['At your door by FRI 15:45', undefined, '45-min delivery', 'Express does not reach this address'],
  ],
  // The hours in the shop's settings are the fallback; anything else that is unknown is left out.
  [
    'without an answer',
    { time: '08:30', failure: 'lost=1' },
    ['At your door by FRI 9:15', undefined, '45-min delivery'],
  ],
])('shows when an order can be delivered: %s', async (_, day, told) => {
  await open(day);
  await act(() => shop.rest());
  expect(service()).toEqual(told);
  // The shop's settings name no fees.
  expect(textOf(TestIds.deliveryExpressModeViewHomeFeeInfo)).toMatch(/^Open daily from /);
});

it('shows the next delivery when the shopper returns to the app after the store has closed', async () => {
  await open({ time: '21:30' });
  await act(() => shop.rest());
  const visibility = vi.spyOn(document, 'visibilityState', 'get');
  // The clock moves at the end of the first round, so the app is hidden at 21:30 and becomes
  // visible at 22:30, half an hour after closing.
  for (const state of ['hidden', 'visible'] as const) {
    visibility.mockReturnValue(state);
    act(() => void document.dispatchEvent(new Event('visibilitychange')));
    vi.setSystemTime('2027-02-05T22:30:00+08:00');
  }
  visibility.mockRestore();
  await act(() => shop.rest());
  expect(service()).toEqual(['Next delivery from SAT 10:00', CLOSED, 'Closed now']);
});

it('shows the shop’s own text about fees as soon as it has loaded', async () => {
  const { store } = await open();
  const take = (action: Parameters<typeof store.dispatch>[0]) => act(() => void store.dispatch(action));
  await act(() => shop.rest());
  // Turns the shop's own translations on before the text arrives. No reload follows, so the page
  // has to notice the new text by itself.
  take(BaseActions.getBuConfigFromCmsSuccess({ TRANSLATIONS: { ENABLE_RIDA_TRANSLATION: true } }));
  const text = 'A small order costs $20 more.';
  take(CustomModuleActions.setAppTranslation({ 'express.home.expanded.dialog.feeInfo': text }));
  expect(textOf(TestIds.deliveryExpressModeViewHomeFeeInfo)).toBe(text);
});

it.each([/timeslots$/, /carts\/\d+\/validate$/, /addresses\/validate$/, /categories\/multi/, /carts$/])(
  'changes nothing if the shopper leaves before %s is answered',
  async (path) => {
    // A full quota and an address outside the area would each cause a popup, so a late answer that
    // is still acted on shows up in `messages`.
    const { store, cart, standard } = await open({ quota: 'tomorrow', area: 'NT' });
    const { fetch } = shop.commerce;
    let release: (() => void) | undefined;
    shop.commerce.fetch = async (request, ...rest) => {
      const answer = await fetch(request, ...rest);
      // Holds back the first matching answer only. Once `release` is set, later requests to the
      // same path pass, or leaving could wait forever.
      if (!release && path.test(new URL(request.url).pathname))
        await new Promise<void>((resolve) => (release = resolve));
      return answer;
    };
    // The shopper must not leave before the request in question has been caught.
    await vi.waitFor(() => expect(release).toBeDefined());
    // Popups from before the departure are legitimate; only those that follow count.
    messages = [];
    const leaving = backToStandardMode();
    // Leaving waits for the cart, so its answer has to arrive first.
    if (path.test('/carts')) release?.();
    await act(() => leaving);
    release?.();
    await act(() => shop.rest());
    expect(messages).toEqual([]);
    // A late answer must neither bring the express cart back nor fill the timeslots again.
    expect([cart().currentCart.code, cart().timeslotList]).toEqual([standard, null]);
    expect(NavigationService.navigationRef.getCurrentRoute()?.name).toBe('Tab');
    await vi.waitFor(() => expect(store.getState().base.expressHomepageInitDone).toBeFalsy());
  },
);
