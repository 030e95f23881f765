/*
 * Calls the UXCam reports and compares the event name and properties they hand to
 * `UxcamService.sendEvent`. That method is replaced by a spy, so permission checks and redaction
 * play no part here. The expectations are read directly after the call, which works only while
 * reports reach the service synchronously.
 */
import { createStore } from '@reduxjs/toolkit';
import { beforeEach, expect, it, vi } from 'vitest';
import { setAppStore } from '@/store/AppStore';
import { reducers } from '@/store/reducers';
import { standardizeDeliveryMethod, UxcamEvents } from './UxcamEvents';
import { UxcamService } from './UxcamService';

// The failure report reads the member's ID; with the reducers' initial state it is expected to be
// empty.
setAppStore(createStore(reducers));
const sendEvent = vi.spyOn(UxcamService, 'sendEvent').mockReturnValue(undefined);
// `mockClear` returns the mock, which is itself a function, and Vitest would run a function
// returned from `beforeEach` as a cleanup. `void` prevents that.
beforeEach(() => void sendEvent.mockClear());

/**
 * The markdown price of 15 is the one expected in the events, not the regular 20.
 */
const tea = { name: 'Tea', zuduPrice: { value: 20, currencyIso: 'HKD' }, zuduMarkDownPrice: { value: 15 } };
const order = { code: 'A1', paymentUrl: 'SECRET' };
/**
 * Returns a function, so that the report runs inside its test and not while the table is built.
 */
const failed = (data?: unknown) => () => UxcamEvents.apiErrorEvent({ data });
const failure = (error_message: string, error_code = '') => ['API ERROR', { error_message, error_code, member_id: '' }];
const moved = (comeFrom?: string) => () => UxcamEvents.changeDeliveryMethod({ shipping_tier: 'HOME', comeFrom });
const change = (eventLabel: string) => [
  'Change Delivery Method',
  { delivery_method: 'HDS', original_method: '', eventLabel },
];
const clicked = (link: string) => () => UxcamEvents.linkClickedEvent(link);

// Each row holds a title, the action and the expected arguments. `undefined` means that nothing
// may be sent, since the first entry of an empty call list is `undefined`.
it.each<[string, () => void, unknown[] | undefined]>([
  ['a message', failed({ message: '', errorCode: 'E1' }), failure('', 'E1')],
  ['an error', failed({ error: 'invalid_grant' }), failure('invalid_grant')],
  [
    'a described error',
    failed({ error: 'denied', error_description: 'Wrong password' }),
    failure('denied, error_description: Wrong password,'),
  ],
  ['any other answer', failed({ message: null, status: 7 }), failure('{"message":null,"status":7}')],
  ['an empty answer', failed(''), failure('')],
  ['no answer', failed(), failure('')],
  [
    'a product without a cart line',
    () => UxcamEvents.addToCartEvent(tea),
    ['ADD TO CART', { product_name: 'Tea', price: 15, quantity: 1, delivery_method: '' }],
  ],
  [
    'a product with a cart line and a label',
    () => UxcamEvents.removeFromCartEvent(tea, { quantity: 3, delivery_method: 'home_express' }, 'additional'),
    [
      'REMOVE FROM CART',
      { product_name: 'Tea', price: 15, quantity: 3, delivery_method: 'home_express', eventLabel: 'additional' },
    ],
  ],
  ['no product', () => UxcamEvents.addToCartEvent(undefined), undefined],
  [
    'a campaign',
    clicked('lmt://zuvar/PDP?utmSource=mail&utmCampaign=may'),
    ['LINK CLICKED', { utm_source: 'mail', utm_campaign: 'may' }],
  ],
  ['a text that is not a link', clicked('no link'), ['LINK CLICKED', { utm_source: '', utm_campaign: '' }]],
  ['an empty link', clicked(''), undefined],
  ['a change at the checkout', moved('Checkout'), change('Cart')],
  ['a change on the home page', moved('homePage'), change('Homepage')],
  ['a change elsewhere', moved('cart pick up date'), change('Category')],
  [
    'an order that is being placed',
    () => UxcamEvents.purchaseInitiatedEvent({ data: order, payment_method: 'VISA' }),
    ['Purchase Initiated', { order_ID: 'A1', payment_method: 'VISA' }],
  ],
])('reports %s', (_, report, sent) => {
  report();
  expect(sendEvent.mock.calls[0]).toEqual(sent);
});

// The lookup ignores case, and a code outside the table comes back unchanged, including its
// capitals.
it.each([
  ['home_express', 'HDE'],
  ['PICKUP_MIXED', 'CCS'],
  ['HomeDelivery-zuvar', 'HomeDelivery-zuvar'],
])('reports the delivery method %s as %s', (code, tier) => expect(standardizeDeliveryMethod(code)).toBe(tier));
