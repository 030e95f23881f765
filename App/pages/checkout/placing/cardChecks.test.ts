import { expect, it } from 'vitest';
import type { BankOfferRecord } from '@/services/cart/records';
import AccountActions from '@/store/account/slice';
import { setAppStore } from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { cardProblem } from './cardChecks';

const CARD = 'CreditCardFullMPGS';
const quayside: BankOfferRecord = {
  type: 'STANDARD',
  supportedBanks: [{ supportedCards: [{ bankIdentificationNumber: '411111' }] }],
};
const wallet: BankOfferRecord = { type: 'STANDARD', supportedPaymentModesCode: ['Octopus'], supportedBanks: [] };

it.each<[string, BankOfferRecord | undefined, { mode?: string; saved?: string; typed?: string }, problem: string]>([
  ['the saved card of the bank', quayside, { saved: '411111******1111' }, ''],
  ['the saved card of another bank', quayside, { saved: '520000******0007' }, 'does not apply'],
  ['a new card without its first six digits', quayside, {}, 'first six digits'],
  ['a new card of the bank', quayside, { typed: '411111' }, ''],
  ['a new card of another bank', quayside, { typed: '520000' }, 'does not apply'],
  ['a new card without an offer', undefined, {}, ''],
  ['the wallet that the offer is for, after a reload', wallet, { mode: 'Octopus' }, ''],
])('finds the problem, if any, with %s', (_, offer, { mode = CARD, saved, typed }, problem) => {
  const { store } = createAppStore(reducers, function* () {}, []);
  setAppStore(store);
  const cart = { code: '1', paymentMode: { code: mode }, appliedBankDayPromotions: offer && [offer] };
  store.dispatch(CartActions.setCurrentCart(cart));
  if (saved) {
    store.dispatch(AccountActions.setCreditCardList([{ id: '7', cardNumber: saved }]));
    store.dispatch(CartActions.setBankCardId('7'));
  }
  store.dispatch(CartActions.setSixDigit(typed));
  expect(cardProblem() ?? '').toEqual(problem && expect.stringContaining(problem));
});
