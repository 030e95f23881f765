/*
 * Runs the Insider service with the app's reducers and a recorder of SDK calls, while the consent
 * answer is set by the test. The tests depend on their order, because the service keeps its start
 * and consent in module variables: the first test starts it, and the later ones need it running.
 * Only the recorded calls are cleared in between.
 */
import { createStore } from '@reduxjs/toolkit';
import { beforeEach, expect, it, vi } from 'vitest';
import { setLinkRouter } from '@/navigation/links/DeepLinkRouter';
import { recorder } from '@/platform/recorder';
import { Insider } from '@/platform/sdk/insider';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { reducers } from '@/store/reducers';
import OneTrustManager from '../consent/OneTrustManager';
import { getConfigList, InsiderService } from './InsiderService';

const store = createStore(reducers);
setAppStore(store);
const consent = vi.spyOn(OneTrustManager, 'getConsentStatusForSdkName');
const switchOff = (IS_DISABLE: boolean) =>
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ INSIDER: { IS_DISABLE } }));
/**
 * Puts each call's name before its arguments, so that one comparison covers the names, the
 * arguments and the order.
 */
const recordedCalls = () => recorder.list('Insider').map(({ call, details }) => [call, ...details]);

beforeEach(() => recorder.clear());

it('starts once, only with consent, and only while it is switched on', async () => {
  const start = vi.spyOn(Insider, 'start');
  const init = async (isDisabled: boolean, agrees: boolean) => {
    switchOff(isDisabled);
    consent.mockResolvedValue(agrees);
    await InsiderService.initInsider();
    return InsiderService.getInsiderIsInit();
  };
  // Consent without the switch, then the switch without consent: neither is enough, and neither
  // prevents a later start.
  expect([await init(true, true), await init(false, false)]).toEqual([false, false]);
  InsiderService.sendEvent('early');
  // Before the start, an event is dropped and no product is created.
  expect([InsiderService.createNewProduct({}), recordedCalls()]).toEqual([undefined, []]);
  // The second of these attempts finds the service running and returns early, so start is called
  // only once.
  expect([await init(false, true), await init(false, true), start.mock.calls.length]).toEqual([true, true, 1]);

  const open = vi.fn();
  setLinkRouter({ pushNotificationDeepLinkHandle: open });
  // Calls the link callback that was passed to the SDK. The router must receive the inner data,
  // not its wrapper.
  start.mock.calls[0]?.[0].onLink({ data: { actionType: 'PDP', action: '1' } });
  expect(open.mock.calls).toEqual([[{ actionType: 'PDP', action: '1' }]]);
});

it('sends each value by its type, including decimals, and omits empty ones', () => {
  // Besides the empty text, total is omitted because it is 0, and open because booleans have no
  // group of their own.
  InsiderService.sendEvent('cart', {
    total: 0,
    paid: 12.5,
    quantity: 3,
    name: 'tea',
    codes: ['a'],
    open: true,
    no: '',
  });
  // The withdrawal must take effect although the service is switched off at that moment. Otherwise
  // the event 'refused' would be recorded once it is switched on again.
  switchOff(true);
  InsiderService.setGDPRConsent(false);
  switchOff(false);
  InsiderService.sendEvent('refused');
  expect(InsiderService.getInsiderIsInit()).toBe(false);
  InsiderService.setGDPRConsent(true);
  expect(recordedCalls()).toEqual([
    ['cart', { decimals: { paid: 12.5 }, integers: { quantity: 3 }, texts: { name: 'tea' }, lists: { codes: ['a'] } }],
    ['setGDPRConsent', false],
    ['setGDPRConsent', true],
  ]);
});

it("clears the member's data after a logout", () => {
  const profile = {
    uid: 'amy',
    loyaltyInformation: { memberNumber: '77', cardNumber: '9' },
    defaultAddress: { firstName: 'Amy' },
  };
  store.dispatch(BaseActions.setProfileInfo(profile));
  InsiderService.setMemberProfileCustomAttribute();
  // An empty profile stands for the logout. Each attribute is then sent as an empty text instead
  // of being left out, so that it replaces the member's value.
  store.dispatch(BaseActions.setProfileInfo({}));
  InsiderService.setMemberProfileCustomAttribute();
  const attributes = { member_level: 'cashleaf', member_id: '77', uuid: '9', card_number: '9', first_name: 'Amy' };
  expect(recordedCalls()).toEqual([
    ['login', { userId: '77', customId: '77' }],
    ['setTextAttributes', { ...attributes, last_name: '' }],
    ['login', { userId: '', customId: '' }],
    ['setTextAttributes', Object.fromEntries([...Object.keys(attributes), 'last_name'].map((name) => [name, '']))],
  ]);
});

it('never throws, and sends nothing once it is switched off', () => {
  vi.spyOn(console, 'error').mockReturnValue(undefined);
  vi.spyOn(Insider, 'visitProductDetailPage').mockImplementation(() => {
    throw new Error('broken');
  });
  // The product has to be created while the service is ready. Otherwise it would be undefined, and
  // the broken SDK call would not be reached.
  InsiderService.visitProductDetailPage(InsiderService.createNewProduct({ code: 'BP_1', price: '9.5' }));
  switchOff(true);
  InsiderService.visitCartPage([]);
  expect(recordedCalls()).toEqual([]);
});

it('uses the production account only in production', () => {
  // SIT has no account of its own and falls back to UAT. The lower-case 'prod' below shows that
  // the case of the name does not matter.
  expect(getConfigList('SIT')).toBe(getConfigList('UAT'));
  expect(getConfigList('prod')).not.toBe(getConfigList('UAT'));
  expect(getConfigList('PREPROD').partner).toBe(getConfigList('UAT').partner);
});
