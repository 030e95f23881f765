/*
 * Checks how cards, bank offers and the staff discount combine. Some functions get literal cards
 * and offers as arguments; the others read the shared store, so their tests dispatch the state
 * first and call afterwards. State that a test dispatches stays in that store for the tests below
 * it.
 */
import { expect, it } from 'vitest';
import type { SavedCardRecord } from '@/services/account/records';
import type { BankOfferRecord, CartWsDTO } from '@/services/cart/records';
import { store } from '@/store';
import AccountActions from '../account/slice';
import BaseActions from '../base/slice';
import CartActions from '../cart/slice';
import * as offers from './bankOffers';
import VopActions from './slice';

/**
 * The table of payment modes relies on this being the code that
 * `PaymentModeConfig.visaMasterPaymentCode()` returns. For any other listed mode,
 * `validateBankPromo` answers true before it looks at the enrolled card.
 */
const CARD = 'CreditCardFullMPGS';
const bank = (...numbers: string[]) => ({
  supportedCards: numbers.map((bankIdentificationNumber) => ({ bankIdentificationNumber })),
});
/**
 * Has the same first six digits as `plain`, 411111, so different results for the two come from the
 * enrolment alone.
 */
const card: SavedCardRecord = {
  id: '1',
  cardNumber: '411111******1111',
  availableProgramsList: [{ programName: 'CF_ZEZAZ', isEnrolled: true }],
};
const plain: SavedCardRecord = { cardNumber: '411111******1111' };
const open: BankOfferRecord = { uid: 'open', isBanner: false, supportedBanks: [bank('4111'), bank('5')] };
/**
 * The prefix has all six digits because the enrolment lookups compare it with the whole BIN: 4111
 * would fit `checkPrefixMatch`, but not them.
 */
const closed: BankOfferRecord = {
  uid: 'closed',
  isBanner: false,
  needEnrollment: true,
  subClubProgramName: 'CF_ZEZAZ',
  supportedBanks: [bank('411111')],
};

// The card number is cut to 411111 before the comparison, so the seven digits 4111112 can't match.
// The empty prefix has to be skipped explicitly, since every string starts with it.
it.each([
  [['4'], true],
  [['4111112'], false],
  [[''], false],
  [[], false],
])('a card that begins with 411111 matches the prefixes %j: %s', (prefixes, fits) =>
  expect(offers.checkPrefixMatch(plain, prefixes)).toBe(fits),
);

it('uses the last offer, and requires an enrolled card if the offer does', () => {
  const banner = { ...open, isBanner: true };
  // In the first list `closed` comes last and `plain` isn't enrolled for it. Reversed, `open`
  // decides and asks for nothing. A banner alone, or no list, leaves no offer to match.
  expect(
    [[open, closed], [closed, open], [banner], undefined].map((list) =>
      offers.isCreditCardMatchedPromotion(plain, list),
    ),
  ).toEqual([false, true, false, false]);
  expect(offers.isCreditCardMatchedPromotion(card, [closed])).toBe(true);
});

it('finds the offer that a card is enrolled for, or could be', () => {
  const list = { bankDayPromotions: [open, closed] };
  const waiting = { ...card, availableProgramsList: [{ programName: 'CF_ZEZAZ', isEnrolled: false }] };
  expect([card, waiting, plain].map((one) => offers.isEnrolledCard(one, list)?.uid)).toEqual([
    'closed',
    undefined,
    undefined,
  ]);
  // Here an entry for the offer's programme is enough, enrolled or not. `plain` has no entry at
  // all, so it still finds nothing.
  expect([waiting, plain].map((one) => offers.canEnrolledCard(one, list)?.uid)).toEqual(['closed', undefined]);
  // The same programme appears twice, first as not enrolled. The enrolled entry must win
  // regardless of that order.
  const twice = { ...card, availableProgramsList: [waiting, card].flatMap((one) => one.availableProgramsList ?? []) };
  expect([offers.isEnrolledCard(twice, list)?.uid, offers.isEnrolledInCardOffer(twice)]).toEqual(['closed', true]);
  // Only an offer's first bank is compared: the 4 of the second bank would fit the card but isn't
  // looked at, so the search goes on to `open`.
  expect(offers.canApplyWorldCupOffer(plain, [{ supportedBanks: [bank('5'), bank('4')] }, open])?.uid).toBe('open');
});

/**
 * The argument is spread last, so a test can replace the default code and guid.
 */
const cart = (currentCart: CartWsDTO) => {
  store.dispatch(CartActions.resetCartInfo());
  store.dispatch(CartActions.setCurrentCart({ code: '1', guid: '1', ...currentCart }));
};

it('recognises an offer that is applied as part of a combined one', () => {
  // The applied uid is split at its hyphen into "other" and "open", and the second part equals the
  // uid of the offer.
  cart({ appliedBankDayPromotions: [{ uid: 'other-open' }] });
  const offered = (bankDayPromotions: BankOfferRecord[]) => {
    store.dispatch(CartActions.getBankOfferSuccess({ bankDayPromotions }));
    return offers.isAppliedBankOffer();
  };
  expect([offered([open]), offered([{ ...open, isBanner: true }]), offered([closed])]).toEqual([true, false, false]);
});

// An offer without modes fits any method. With the card mode, the choice of the enrolled card must
// agree with the offer's programme in both directions, so an enrolled card is refused for an offer
// without that programme.
it.each<[BankOfferRecord, mode: string, enrolled: boolean, fits: boolean]>([
  [{}, 'Octopus', false, true],
  [{ supportedPaymentModesCode: [CARD] }, 'Octopus', false, false],
  [{ supportedPaymentModesCode: [CARD] }, CARD, true, false],
  [{ supportedPaymentModesCode: [CARD], subClubProgramName: 'CF_ZEZAZ' }, CARD, false, false],
  [{ supportedPaymentModesCode: [CARD], subClubProgramName: 'CF_ZEZAZ' }, CARD, true, true],
])('offer %j is valid with %s (card enrolled: %s): %s', (offer, mode, enrolled, fits) => {
  store.dispatch(CartActions.setPaymentModesSuccess(mode));
  store.dispatch(VopActions.setSelectedEnrolledCard(enrolled));
  expect(offers.validateBankPromo(offer)).toBe(fits);
});

it('warns about offers that another payment method would lose', () => {
  // `removeBankOffer` depends on E130012 alone, while either code produces a message. An unrelated
  // code gives neither.
  expect(
    [['E130013', 'E130012'], ['E130013'], ['E130012'], ['E110001']].map((codes) => {
      const { msg, removeBankOffer } = offers.switchPaymentAlertInfo(codes);
      return [msg !== '', removeBankOffer];
    }),
  ).toEqual([
    [true, true],
    [true, false],
    [true, true],
    [false, false],
  ]);
});

it('finds the staff discount by its promotion number, whether that is a number or a string', () => {
  store.dispatch(
    BaseActions.getBuConfigFromCmsSuccess({ BANK_PROMOTION: { BANK_PROMOTION_STAFF_DISCOUNT_ENABLED: true } }),
  );
  store.dispatch(VopActions.setIsStaff(true));
  expect(offers.getStaffDiscountData()).toBe('0.00');
  store.dispatch(
    BaseActions.setConfigParam({ configuration: [{ key: 'staff.discount.promotion.id', value: '77,78' }] }),
  );
  // The setting is split into the strings 77 and 78, so the numeric 78 only matches after
  // conversion to a string. Promotion 5 is passed over.
  cart({ appliedPromotions: [{ promoNumber: 5 }, { promoNumber: 78, amount: { value: 12 } }] });
  expect([offers.appliedStaffDiscountAmount(), offers.getStaffDiscountData()]).toEqual([12, '']);
  // A balance of 0 has to come back as 0, not as if the account were absent.
  expect(offers.staffDiscountAccountBalance({ entries: [{ accountId: '1923', calculatedBalance: 0 }] })).toBe(0);
});

it('asks for a card’s first digits only if no saved card is enrolled', () => {
  // `showBinCode` also needs the staff discount layout, which the preceding test switched on in
  // the shared store.
  store.dispatch(VopActions.setEnrolled(true));
  store.dispatch(AccountActions.setCreditCardList([plain]));
  expect(offers.showBinCode()).toBe(true);
  store.dispatch(AccountActions.setCreditCardList([card]));
  expect(offers.showBinCode()).toBe(false);
});
