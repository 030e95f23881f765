import { I18n } from '@/i18n';
import type { SavedCardRecord } from '@/services/account/records';
import { CARD_OFFER, type CrmAccountBalance } from '@/services/bank-offers/VopApi';
import type { BankOfferRecord, BankOffers, PaymentModeRecord } from '@/services/cart/records';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import { checkIsVipAccount } from '@/utils/account/MemberTierHelpers';
import AppStore from '../AppStore';

// How cards, bank offers and the staff discount combine. Nothing is cached here: the store is read at each call.

type Card = SavedCardRecord;
type Offers = readonly BankOfferRecord[];
const { getState } = AppStore;
const setting = (group: string, key: string) => getState().base.buConfig?.[group]?.[key];
const listOf = (text?: string | number | boolean | null) =>
  String(text ?? '')
    .split(',')
    .map((entry) => entry.trim())
    .filter(Boolean);

/** A card's first digits (BIN) identify its bank. */
export const binOf = ({ cardNumber = '' }: Card) => cardNumber.slice(0, 6);
export const getAvailableProgramsList = ({ availableProgramsList }: Card) => availableProgramsList ?? [];
export const checkPrefixMatch = (card: Card, prefixes: readonly string[]) =>
  prefixes.some((prefix) => prefix !== '' && binOf(card).startsWith(prefix));

const numbersOf = (bank?: NonNullable<BankOfferRecord['supportedBanks']>[number]) =>
  bank?.supportedCards?.flatMap(({ bankIdentificationNumber: number }) => number || []) ?? [];
export const getSupportedCardsPrefix = ({ supportedBanks }: BankOfferRecord) => numbersOf(supportedBanks?.[0]);
/** The card prefixes of all participating banks. */
export const getAllCardPrefixes = ({ supportedBanks }: BankOfferRecord) => supportedBanks?.flatMap(numbersOf) ?? [];

/** The bank may list a programme more than once, so an enrolled entry is preferred. */
const programOf = (card: Card, { subClubProgramName: name }: BankOfferRecord) => {
  const entries = name ? getAvailableProgramsList(card).filter(({ programName }) => programName === name) : [];
  return entries.find(({ isEnrolled }) => isEnrolled === true) ?? entries[0];
};
const isSignedUp = (card: Card, offer: BankOfferRecord) => programOf(card, offer)?.isEnrolled === true;
/** Whether a saved card is enrolled for the bank's card offer. */
export const isEnrolledInCardOffer = (card: Card) => isSignedUp(card, { subClubProgramName: CARD_OFFER });

/** Only the last offer that is not a banner counts. */
export const isCreditCardMatchedPromotion = (card: Card, promotions: Offers = []) => {
  const last = promotions.findLast(({ isBanner }) => isBanner === false);
  return last !== undefined && (!last.needEnrollment || isSignedUp(card, last));
};
/** The card's programme for the first of these offers, if it is enrolled. */
export const supportProgram = (card: Card, [first]: Offers = []) =>
  first?.isBanner === false && isSignedUp(card, first) ? programOf(card, first) : undefined;
export const canApplyWorldCupOffer = (card: Card | undefined, promotions: Offers = []) =>
  card && promotions.find((promotion) => checkPrefixMatch(card, getSupportedCardsPrefix(promotion)));

/** The first offer in the list that this card has to be enrolled for. */
const offerFor = (card: Card, list: BankOffers | undefined, fits: (offer: BankOfferRecord) => boolean) =>
  list?.bankDayPromotions?.find(
    (offer) =>
      getSupportedCardsPrefix(offer).includes(binOf(card)) &&
      offer.isBanner === false &&
      offer.needEnrollment === true &&
      programOf(card, offer) !== undefined &&
      fits(offer),
  );
export const canEnrolledCard = (card: Card, list?: BankOffers) => offerFor(card, list, () => true);
export const isEnrolledCard = (card: Card, list?: BankOffers) =>
  offerFor(card, list, (offer) => isSignedUp(card, offer));
export const isBankOfferReminder = (card: Card, list?: BankOffers) =>
  offerFor(
    card,
    list,
    (offer) =>
      isSignedUp(card, offer) && listOf(setting('VOP', 'BANK_OFFER_REMINDER')).includes(offer.subClubProgramName ?? ''),
  );
export const findBankOfferGroupByUID = (groups: readonly (readonly [name: string, offers: Offers])[], wanted: string) =>
  groups.find(([, offers]) => offers.some(({ uid }) => uid === wanted))?.[0] ?? null;

const getAppliedOffers = () => getState().cart.currentCart.appliedBankDayPromotions ?? [];
export const isAppliedBankOffer = () => {
  const inForce = getAppliedOffers().flatMap(({ uid }) => uid?.split('-') ?? []);
  return (getState().cart.bankOfferList.bankDayPromotions ?? []).some(
    ({ uid, isBanner }) => isBanner !== true && uid !== undefined && inForce.includes(uid),
  );
};
export const isAppliedHSBCVPPromotion = () => getAppliedOffers()[0]?.subClubProgramName === CARD_OFFER;

/** Whether an offer is valid with the current payment method. */
export function validateBankPromo({ supportedPaymentModesCode: modes, subClubProgramName }: BankOfferRecord) {
  const { cart, vop } = getState();
  const mode = cart.payMode || cart.currentCart.paymentMode?.code;
  if (!modes?.length) return true;
  if (!mode || !modes.includes(mode)) return false;
  if (mode !== PaymentModeConfig.visaMasterPaymentCode()) return true;
  const needsEnrolledCard = subClubProgramName === CARD_OFFER;
  return needsEnrolledCard === vop.selectedEnrolledCard;
}

export const LOSES_BANK_OFFER = 'E130012';
export const LOSES_STAFF_DISCOUNT = 'E130013';
/** The warning about offers that would be lost by changing the payment method. */
export function switchPaymentAlertInfo(codes: readonly string[] = []) {
  const removeBankOffer = codes.includes(LOSES_BANK_OFFER);
  if (codes.includes(LOSES_STAFF_DISCOUNT))
    return {
      msg: I18n.t(removeBankOffer ? 'checkout$.alertMsgPaymentMissStaffAndBank' : 'checkout$.alertMsgPaymentMissStaff'),
      removeBankOffer,
    };
  return { msg: removeBankOffer ? I18n.t('checkout$.alertMsgPaymentMissBank') : '', removeBankOffer };
}

export const isStaffDiscountLayoutEnabled = () =>
  Boolean(setting('BANK_PROMOTION', 'BANK_PROMOTION_STAFF_DISCOUNT_ENABLED'));
export const isStaff = () => getState().vop.isStaff;
export const getStaffPromotionList = () => listOf(getState().base.vopConfig?.staffDiscountPromoNum);
export const appliedStaffDiscountPromotionData = () => {
  const numbers = getStaffPromotionList();
  return (
    getState().cart.currentCart.appliedPromotions?.find(({ promoNumber }) => numbers.includes(String(promoNumber))) ??
    null
  );
};
export const isAppliedStaffDiscount = () => appliedStaffDiscountPromotionData() !== null;
export const appliedStaffDiscountAmount = () => appliedStaffDiscountPromotionData()?.amount?.value ?? 0;
/** The discount, "0.00" for staff without one, or an empty string. */
export const getStaffDiscountData = () =>
  getState().cart.currentCart.staffDiscount ??
  (isStaff() && isStaffDiscountLayoutEnabled() && !isAppliedStaffDiscount() ? '0.00' : '');
const STAFF_ACCOUNT = '1923';
export const staffDiscountAccountBalance = (balance?: CrmAccountBalance | null) =>
  balance?.entries?.find(({ accountId }) => accountId === STAFF_ACCOUNT)?.calculatedBalance;
export const getStaffDiscountValidBin = (modes: readonly PaymentModeRecord[] = []) =>
  listOf(modes.find(({ code }) => code === PaymentModeConfig.visaMasterPaymentCode())?.staffDiscountValidBin);

export const isVPEnrolled = () => getState().vop.isEnrolled;
/** A saved card that is enrolled for the bank's card offer. */
const findVPCard = () => getState().account.creditCardList?.find(isEnrolledInCardOffer);
/** Whether the member has enrolled a card that is not saved, with which they can still pay. */
export const showBinCode = () => !findVPCard() && isVPEnrolled() && isStaffDiscountLayoutEnabled();
export const extraVopVPPaymentMethod = showBinCode;
export function selectedVPCardForCheckout() {
  const { account, cart, vop } = getState();
  const card = account.creditCardList?.find(({ id }) => id === cart.setBankCardId);
  return (card !== undefined && isEnrolledInCardOffer(card)) || vop.selectedEnrolledCard;
}
export const canEnjoyCFOffer = selectedVPCardForCheckout;

const ASKED_FOR = ['COMBINABLE', 'STANDARD', 'COMBINED'];
/**
 * Whether the shopper has to enter the first digits of a card that is not saved, to prove that the applied offer is
 * valid for it. `isEnrolled`: the card should be the one enrolled for the bank's card offer.
 */
export function needsSixDigits(isEnrolled: boolean) {
  const [offer] = getAppliedOffers();
  if (!isStaffDiscountLayoutEnabled()) {
    if (!offer?.supportedBanks?.length) return false;
    return offer.needEnrollment === true || getAppliedOffers().some(({ type = '' }) => ASKED_FOR.includes(type));
  }
  // In the layout for staff discounts, the server knows which offers apply.
  if (!isEnrolled) return isAppliedBankOffer() && !isAppliedHSBCVPPromotion();
  const hasOffer = isAppliedStaffDiscount() || isAppliedHSBCVPPromotion() || isStaff();
  return getState().vop.selectedEnrolledCard && hasOffer;
}

/** The multiple of the usual points that the bank's card offer earns. */
export const cfPointEarn = () =>
  setting(
    'BANK_PROMOTION',
    checkIsVipAccount(getState().base.profileInfo) ? 'BANK_PROMOTION_VIP_X_POINT' : 'BANK_PROMOTION_NON_VIP_X_POINT',
  );
