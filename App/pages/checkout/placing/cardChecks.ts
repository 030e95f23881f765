import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import AppStore from '@/store/AppStore';
import {
  needsSixDigits,
  checkPrefixMatch,
  getAllCardPrefixes,
  getStaffDiscountValidBin,
  getSupportedCardsPrefix,
  isAppliedHSBCVPPromotion,
  isStaff,
  showBinCode,
} from '@/store/bank-offers/bankOffers';
import { currentPaymentMode } from '@/store/payment/choosing/choosePayment';

/** Why the chosen card can't be used with the applied offers, or undefined if it can. */
export function cardProblem() {
  const { account, cart, vop } = AppStore.getState();
  const { setBankCardId, sixDigit = '', paymentModeList } = cart;
  // Only the server knows whether an offer can be used with a wallet.
  if (currentPaymentMode() !== PaymentModeConfig.visaMasterPaymentCode()) return undefined;
  const card = setBankCardId ? account.creditCardList?.find(({ id }) => id === setBankCardId) : undefined;
  if (card?.expired) return I18n.t('checkout$.cardExpiredError');
  const [offer = {}] = cart.currentCart.appliedBankDayPromotions ?? [];
  const isEnrolled = !card && showBinCode() && vop.selectedEnrolledCard;
  const prefixesOfNewCards = needsSixDigits(isEnrolled) ? getAllCardPrefixes(offer) : [];
  const prefixes = card ? getSupportedCardsPrefix(offer) : prefixesOfNewCards;
  if (prefixes.length && !checkPrefixMatch(card ?? { cardNumber: sixDigit }, prefixes))
    return I18n.t(card || sixDigit ? 'checkout$.creditCardNoOffer' : 'checkout$.creditCardInputCode');
  if (
    isEnrolled &&
    (isStaff() || isAppliedHSBCVPPromotion()) &&
    !getStaffDiscountValidBin(paymentModeList).includes(sixDigit)
  )
    return MessageCatalog.getMessage('BINCODE_INCORRECT', true);
}
