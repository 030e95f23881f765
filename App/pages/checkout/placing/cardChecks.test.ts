import { expect, it } from 'vitest';
import type { BankOfferRecord, PaymentModeRecord } from '@/services/cart/records';
import AccountActions from '@/store/account/slice';
import { setAppStore } from '@/store/AppStore';
import VopActions from '@/store/bank-offers/slice';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { paymentModes } from '../../../../sandbox/payment/modes';
import { cardProblem } from './cardChecks';

const CARD = 'CreditCardFullMPGS';
const quayside: BankOfferRecord = {
  type: 'STANDARD',
  supportedBanks: [{ supportedCards: [{ bankIdentificationNumber: '411111' }] }],
};
const wallet: BankOfferRecord = { type: 'STANDARD', supportedPaymentModesCode: ['Octopus'], supportedBanks: [] };

interface Choice {
  mode?: string;
  saved?: string;
  expired?: boolean;
  typed?: string;
}
it.each<[string, BankOfferRecord | undefined, Choice, problem: string]>([
  ['the saved card of the bank', quayside, { saved: '411111******1111' }, ''],
  ['the saved card of another bank', quayside, { saved: '520000******0007' }, 'does not apply'],
  ['an expired card', undefined, { saved: '411111******1111', expired: true }, 'has expired'],
  ['a new card without its first six digits', quayside, {}, 'first six digits'],
  ['a new card of the bank', quayside, { typed: '411111' }, ''],
  ['a new card of another bank', quayside, { typed: '520000' }, 'does not apply'],
  ['a new card without an offer', undefined, {}, ''],
  ['the wallet that the offer is for, after a reload', wallet, { mode: 'Octopus' }, ''],
])('finds the problem, if any, with %s', (_, offer, { mode = CARD, saved, expired, typed }, problem) => {
  const { store } = createAppStore(reducers, function* () {}, []);
  setAppStore(store);
  const cart = { code: '1', paymentMode: { code: mode }, appliedBankDayPromotions: offer && [offer] };
  store.dispatch(CartActions.setCurrentCart(cart));
  if (saved) {
    store.dispatch(AccountActions.setCreditCardList([{ id: '7', cardNumber: saved, expired }]));
    store.dispatch(CartActions.setBankCardId('7'));
  }
  store.dispatch(CartActions.setSixDigit(typed));
  expect(cardProblem() ?? '').toEqual(problem && expect.stringContaining(problem));
});

it.each([
  ['520000', undefined],
  ['400000', 'BINCODE_INCORRECT'],
])('lets staff pay with a linked card that is not saved, if the discount is valid for it (%s)', (typed, problem) => {
  const { store } = createAppStore(reducers, function* () {}, []);
  setAppStore(store);
  for (const action of [
    BaseActions.getBuConfigFromCmsSuccess({ BANK_PROMOTION: { BANK_PROMOTION_STAFF_DISCOUNT_ENABLED: true } }),
    VopActions.setIsStaff(true),
    VopActions.setEnrolled(true),
    VopActions.setSelectedEnrolledCard(true),
    CartActions.setCurrentCart({ code: '1', paymentMode: { code: CARD } }),
    CartActions.getPaymentModesSuccess(paymentModes('EN') as PaymentModeRecord[]),
    CartActions.setSixDigit(typed),
  ])
    store.dispatch(action);
  expect(cardProblem()).toBe(problem);
});
