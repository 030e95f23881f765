/*
 * Checks what the analytics client reports by reading the calls that the platform's recorder has
 * noted. The tests change the member or the configuration in the real store, trigger an event or a
 * screen, and compare the recorded user, event names or screen state. The store, the remembered
 * initial member and the screen state live on from test to test, so the order of the tests
 * matters.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { recorder } from '@/platform/recorder';
import { Crashlytics } from '@/platform/sdk/crashlytics';
import { OneTrust } from '@/platform/sdk/oneTrust';
import type { Profile } from '@/services/account/records';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { md5 } from '@/utils/CryptoUtils';
import { FAClient } from './FAClient';
import { FAScreenNameNPageTypes } from './FAScreenNameNPageTypes';
import { FAScreenState } from './FAScreenState';
import { clickStreamUser } from './userProperties';

const callsTo = (call: string) => recorder.list('Firebase Analytics').filter((entry) => entry.call === call);
/**
 * Merges all recorded user updates since the last clear. Later values win, and a null overwrites
 * an earlier value, so the result is the state after the last update.
 */
const user = () =>
  Object.assign({}, ...callsTo('setUser').flatMap(({ details }) => details)) as Record<string, unknown>;
/**
 * The "M" keeps the two numbers apart: card 7001 belongs to member number M7001, so an assertion
 * shows which of them was reported.
 */
const member = (uid: string, cardNumber: string, group = 'member'): Profile => ({
  uid,
  email: uid,
  loyaltyInformation: { cardNumber, memberNumber: `M${cardNumber}` },
  userGroups: [{ uid: group }],
});

beforeEach(() => recorder.clear());

it('attributes events to the member who started the app, until they log out', async () => {
  await Crashlytics.setCollectionEnabled(true);
  const anna = member('anna@example.com', '7001');
  store.dispatch(BaseActions.setProfileInfo(anna));
  await vi.waitFor(() => expect(store.getState().startUp.storeActive).toBe(true));
  // The first call in this module decides who the initial member is. Later calls in other tests
  // cannot replace Anna.
  await FAClient.initUserProperty({ isLogin: true, session: { lang: 'ZT' }, profileInfo: anna });
  expect(user()).toEqual({
    id: '7001',
    customer_id: '7001',
    customer_member_type: 'cashleaf',
    character: 'zh-hk',
    emailmd5: md5('anna@example.com'),
    gaLoginStatus: 'authenticated_loyalty',
  });

  store.dispatch(BaseActions.setProfileInfo({}));
  // Any event would do here: logging one also refreshes the user properties.
  FAClient.setSelectionLog('view_cart');
  const guest = { id: null, customer_id: null, emailmd5: null };
  expect(user()).toMatchObject({ ...guest, customer_member_type: 'guest', gaLoginStatus: 'anonymous_unknown' });
  // An update sends the crash reporter the user ID and then the attributes, so the ID is the
  // second entry from the end.
  expect(recorder.list('Crashlytics').at(-2)?.details).toEqual(['']);

  store.dispatch(BaseActions.setProfileInfo(member('ben@example.com', '7002', 'vip')));
  FAClient.setSelectionLog('view_cart');
  // Ben is not the member from startup, so customer_id and emailmd5 stay null. Only the user ID
  // carries his card number.
  expect(user()).toMatchObject({ ...guest, id: '7002', customer_member_type: 'vip cashleaf' });
  expect(recorder.list('Crashlytics').at(-2)?.details).toEqual(['M7002']);
});

it.each([
  ['a guest', {}, { customer_id: null, customer_member_type: '', gaLoginStatus: 'anonymous_unknown', character: 'en' }],
  [
    'a member',
    member('a', '1'),
    { customer_id: '1', customer_member_type: 'Base', gaLoginStatus: 'authenticated_base' },
  ],
  [
    'an elite member without a card',
    { uid: 'b', userGroups: [{ uid: 'elite' }] },
    { customer_id: null, customer_member_type: 'VIP', gaLoginStatus: 'authenticated_vip' },
  ],
])('sends the current user properties of %s to the click stream', (_, profile, description) => {
  store.dispatch(BaseActions.setProfileInfo(profile));
  expect(clickStreamUser()).toMatchObject(description);
});

it('truncates long event names, and drops events without a name', () => {
  FAClient.setSelectionLog('x'.repeat(40));
  // An empty name returns before the screen state is touched, so the next line still finds the 36
  // characters.
  FAClient.setSelectionLog('');
  expect(FAScreenState.currentEventName).toBe('x'.repeat(36));
  expect(callsTo('x'.repeat(36))).toHaveLength(1);
});

// The second row has no page type in its text and keeps "my-account" from the first row. In the
// last two rows the "AR_" event decides the route name, and "Cart" supplies only the page type.
it.each([
  ['', FAScreenNameNPageTypes.my_account_faq_expand, 'my-account', 'my-account/faq/expand'],
  ['', 'Home', 'my-account', 'Home'],
  ['AR_snap_checkout', 'Cart|Cart', 'Cart', 'modiface_snaptotry'],
  ['AR_landing', 'Cart|Cart', 'Cart', 'modifacelandingpage'],
])('after the event "%s", reads "%s" as a screen of the type "%s"', (event, text, pageType, currentRouteName) => {
  // The client ignores an empty name, which would leave the event of an earlier test in place.
  FAClient.setSelectionLog(event || 'any');
  FAClient.sendFaSeen(text);
  expect(FAScreenState).toMatchObject({ pageType, currentRouteName });
});

it.each([
  ['has refused consent', () => Promise.resolve(0)],
  ['has an unknown consent status', () => Promise.reject(new Error('no answer'))],
])('collects nothing from a customer who %s', async (_, answer) => {
  await FAClient.initUserProperty();
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: { IS_ENABLE_ONE_TRUST: true } }));
  vi.spyOn(OneTrust, 'getConsentStatusForSDKId').mockImplementation(answer);
  await FAClient.initUserProperty();
  FAClient.setSelectionLog('search');
  expect(callsTo('search')).toEqual([]);
  vi.restoreAllMocks();
  // Switches consent management off again, so that the next row's first initialisation needs no
  // consent.
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({}));
});
