/*
 * Puts a profile and a server configuration into the shared store, then checks which identifying
 * headers come out. The table covers guests, plain numbers and encrypted ones; the last test makes
 * encryption fail.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { CryptoUtils } from '@/utils/CryptoUtils';
import { getSessionTokenHeader } from './sessionHeaders';

afterEach(() => void vi.restoreAllMocks());

const NUMBER = '7001';
const member = { uid: 'a', cfId: '5', loyaltyInformation: { memberNumber: NUMBER } };
/**
 * Only the type is fixed for encrypted values and their IVs.
 */
const cipher = { encrypted: expect.any(String), iv: expect.any(String) };
const identity = { 'X-Session-Identical': cipher.encrypted, 'x-identical-iv': cipher.iv };
const card = { 'X-Session-Entity': cipher.encrypted, 'X-Entity-IV': cipher.iv };
const HIDE = { ENABLE_X_IDENTICAL_ENCRYPTION: true, ENABLE_X_CARD_NUMBER_ENCRYPTION: true };

it.each([
  ['a guest', {}, HIDE, { X_APP_NAME: 'LMT HK' }],
  ['a member', member, {}, { 'X-Session-Identical': NUMBER, 'X-Session-Card-Number': NUMBER }],
  ['a member without a card', { cfId: '5' }, {}, { 'X-Session-Identical': '5', 'X-Session-Card-Number': '5' }],
  ['a member whose number is hidden', member, HIDE, { ...identity, ...card }],
])('identifies the shopper to the back end: %s', (_who, profile, config, expected) => {
  store.dispatch(BaseActions.setProfileInfo(profile));
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config }));
  const headers = getSessionTokenHeader();
  expect(headers).toEqual(expected);
  // Needed because the matchers above accept any string, even the plain number.
  if (config === HIDE) expect(Object.values(headers)).not.toContain(NUMBER);
});

it('never sends the member number in plain text if encrypting it fails', () => {
  store.dispatch(BaseActions.setProfileInfo(member));
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config: HIDE }));
  vi.spyOn(CryptoUtils, 'encrypt').mockImplementation(() => {
    throw new Error('No key');
  });
  // Leaves open which headers are sent instead, as long as none equals the number.
  expect(Object.values(getSessionTokenHeader())).not.toContain(NUMBER);
});
