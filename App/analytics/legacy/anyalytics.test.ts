/*
 * Checks the oldest analytics events through spies on the collector and on the services that still
 * receive user data. The module keeps its user properties and common parameters from one test to
 * the next; only the recorded calls are cleared.
 */
import { createStore } from '@reduxjs/toolkit';
import { beforeEach, expect, it, vi } from 'vitest';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { DeviceStore } from '@/platform/storage';
import { setAppStore } from '@/store/AppStore';
import { reducers } from '@/store/reducers';
import { TelemetryFacade } from '../telemetry/TelemetryFacade';
import { anyalytics, collector, initUserProperty, trackEcommercePurchase, trackPlaceOrder } from './anyalytics';

setAppStore(createStore(reducers));
const logEvent = vi.spyOn(collector, 'logEvent');
const setUserProperties = vi.spyOn(collector, 'setUserProperties');
const setUserId = vi.spyOn(FirebaseAnalytics, 'setUserId');
const setUser = vi.spyOn(TelemetryFacade, 'setUser');
beforeEach(() => void vi.clearAllMocks());

const vip = {
  uid: 'amy',
  email: 'amy@shop.example',
  userGroups: [{ uid: 'elite' }],
  loyaltyInformation: { cardNumber: '9' },
};

it('sends the properties of the saved member, and clears them after a logout', async () => {
  const base = JSON.stringify({ isLogin: true, session: { lang: 'ZT' }, profileInfo: vip });
  // The saved state is nested: base is itself a JSON text inside the outer JSON text.
  await DeviceStore.setItem('persist:primary', JSON.stringify({ base }));
  await initUserProperty();
  expect(setUserProperties).toHaveBeenLastCalledWith({
    character: 'zh-hk',
    gaLoginStatus: 'authenticated_loyalty',
    customer_id: '9',
    customer_member_type: 'vip cashleaf',
    emailmd5: expect.stringMatching(/^[\da-f]{32}$/) as string,
  });
  // Telemetry gets the short form 'vip', while the collector gets 'vip cashleaf'.
  expect(setUser).toHaveBeenCalledWith({ customerMemberType: 'vip', gaLoginStatus: 'authenticated_loyalty' });

  anyalytics.userPropertyFromLoginInfo(false, null);
  anyalytics.userPropertyFromProfile(null);
  // The two calls add up: the first resets the language and login status, the second the
  // customer's data. The last call to the collector carries all of them.
  expect(setUserProperties).toHaveBeenLastCalledWith({
    character: 'en',
    gaLoginStatus: 'anonymous_unknown',
    customer_id: null,
    customer_member_type: 'guest',
    emailmd5: ' ',
  });
  expect(setUserId.mock.calls).toEqual([['9'], [null]]);
});

it('does not set a user ID for members without a card', () => {
  // Without a loyalty card there is no customer ID, and setUserId is skipped rather than called
  // with null.
  anyalytics.initUserProperty({ isLogin: true, profileInfo: { uid: 'bo' } });
  expect(setUserId).not.toHaveBeenCalled();
});

it('reports a placed order in two steps, always in Hong Kong dollars', () => {
  anyalytics.setCommonParam('sessionId', '1');
  // The value is 100 - 10 - 0.5 = 89.5, and MOP is reported as HKD.
  const order = { currency: 'MOP', grossFee: 100, receivedOffer: 10, roundDownAmount: 0.5, isHD: true };
  trackPlaceOrder(order, () => 'TEA');
  // A purchase reports the subtotal, 80, instead of a value calculated from the fees.
  trackEcommercePurchase('A1', () => 'TEA', { subtotal: 80 }, {});
  const common = { eventCategory: 'Checkout', sessionId: '1', coupon: 'TEA', currency: 'HKD' };
  // toMatchObject ignores further fields, such as the user properties left by the tests above.
  expect(logEvent.mock.calls).toMatchObject([
    ['checkout_delivery', { ...common, value: 89.5, orderType: 'home_delivery' }],
    ['checkout_payment', { ...common, value: 89.5 }],
    ['ecommerce_purchase', { ...common, value: 80, eventLabel: 'A1', transaction_id: 'A1' }],
  ]);
});
