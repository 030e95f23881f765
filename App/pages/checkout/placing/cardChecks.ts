import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import AppStore from '@/store/AppStore';
import {
  checkPrefixMatch,
  getStaffDiscountValidBin,
  getSupportedCardsPrefix,
  isAppliedHSBCVPPromotion,
  isStaff,
  isStaffDiscountLayoutEnabled,
  showBinCode,
} from '@/store/offers/bankOffers';

/** Why the chosen card does not go with the offers in force; nothing when it does. */
export function cardProblem() {
  const { account, cart, vop } = AppStore.getState();
  const { setBankCardId, enetSixDigitMatch, sixDigit = '', paymentModeList } = cart;
  const card = setBankCardId ? account.creditCardList?.find(({ id }) => id === setBankCardId) : undefined;
  const [offer] = cart.currentCart.appliedBankDayPromotions ?? [];
  if (offer && !(card ? checkPrefixMatch(card, getSupportedCardsPrefix(offer)) : enetSixDigitMatch))
    return I18n.t('checkout$.creditCardNoOffer');
  const isTyped = isStaffDiscountLayoutEnabled() && showBinCode() && vop.selectedEnrolledCard && !setBankCardId;
  if (
    isTyped &&
    (isStaff() || isAppliedHSBCVPPromotion()) &&
    !getStaffDiscountValidBin(paymentModeList).includes(sixDigit)
  )
    return MessageCatalog.getMessage('BINCODE_INCORRECT', true);
  return undefined;
}
