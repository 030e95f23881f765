import { Loading } from '@/components/loading/Loading';
import { askForConfirmation } from '@/components/popup/alerts';
import { Popup } from '@/components/popup/Popup';
import { inLanguage, I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { CARD_OFFER } from '@/services/bank-offers/VopApi';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { BankOfferRecord, PaymentModeRecord } from '@/services/cart/records';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import AppStore from '../../AppStore';
import {
  checkPrefixMatch,
  getSupportedCardsPrefix,
  isAppliedStaffDiscount,
  isCreditCardMatchedPromotion,
  isStaffDiscountLayoutEnabled,
  validateBankPromo,
} from '../../bank-offers/bankOffers';
import VopActions from '../../bank-offers/slice';
import { refreshCart } from '../../cart/loading/refreshCart';
import CartActions from '../../cart/slice';
import { dispatchAsync } from '../../dispatchAsync';
import { currentPaymentMode, onSelect, type RemoveBankOffer, setCardInfo } from './choosePayment';

type Offer = BankOfferRecord;
const { dispatch, getState } = AppStore;

export const appliedBankOffer = () => getState().cart.currentCart.appliedBankDayPromotions?.[0];

/** A saved card that the offer is valid for, preferably the chosen one. */
export function cardForOffer(offer: Offer) {
  const prefixes = getSupportedCardsPrefix(offer);
  const { account, cart } = getState();
  const fitting = (account.creditCardList ?? []).filter(
    (card) => !card.expired && checkPrefixMatch(card, prefixes) && isCreditCardMatchedPromotion(card, [offer]),
  );
  return fitting.find(({ id }) => id === cart.setBankCardId) ?? fitting[0];
}

/** Applies the offer. If it is not available, the server's own message explains why. */
export const applyBankOffer = ({ uid = '' }: Offer) =>
  dispatchAsync<boolean>((resolve) =>
    CartActions.setBankOffer(
      uid,
      () => resolve(true),
      () => resolve(false),
    ),
  );
const loadModes = () =>
  dispatchAsync<readonly PaymentModeRecord[]>((resolve) =>
    CartActions.getPaymentModes(
      (modes) => resolve(modes ?? []),
      () => resolve([]),
    ),
  );

export async function reloadBankOffers() {
  dispatch(CartActions.getBankOffer({}));
  const [modes] = await Promise.all([loadModes(), refreshCart()]);
  return modes;
}

const questionOf = (title: string, content: string) => ({
  title: MessageCatalog.getMessage(title, true),
  content,
  okText: I18n.t('cart$.change'),
  cancelText: I18n.t('citiPoint.common_cancelBtn'),
});

/** Switches to a payment method that fits the offer, unless the chosen one does. */
async function switchToMethodOfOffer(
  offer: Offer,
  modes: readonly PaymentModeRecord[],
  removeBankOffer: RemoveBankOffer,
) {
  const usableModes = modes.filter(({ dimmed }) => !dimmed);
  const selectFirstMethod = () => {
    const [first] = usableModes;
    if (first?.code) void onSelect(first.code);
  };
  if (!getSupportedCardsPrefix(offer).length) {
    if (!usableModes.some(({ code }) => code === currentPaymentMode())) selectFirstMethod();
    return;
  }
  const card = cardForOffer(offer);
  const { account, cart } = getState();
  if (card) {
    if (card.id !== cart.setBankCardId) await setCardInfo(card);
  } else if (!account.creditCardList?.length) selectFirstMethod();
  else
    Popup.Confirm({
      animationType: 'fade',
      ...questionOf('CITI_SPENDING_OFFER_TITLE', MessageCatalog.getMessage('CITI_SPENDING_OFFER_CONTENT', true)),
      onOk(hidden) {
        hidden();
        selectFirstMethod();
      },
      // There is no `onDismissed`: if the popup closes without an answer, the offer stays.
      onCancel(hidden) {
        hidden();
        removeBankOffer(() => undefined);
      },
    });
}

/**
 * In the layout for staff discounts, the payment method is set first, because the server checks it before it grants the
 * offer.
 */
async function payFirst(offer: Offer) {
  const { supportedPaymentModesCode: codes = [], subClubProgramName } = offer;
  const card = PaymentModeConfig.visaMasterPaymentCode();
  const mode = codes.includes(card) ? card : codes[0];
  const enroll = subClubProgramName === CARD_OFFER;
  const savedCard = cardForOffer(offer);
  // Otherwise, the shopper could choose another payment method, and still get the offer.
  const hideLoader = Loading.hold();
  try {
    if (savedCard) await setCardInfo(savedCard, enroll);
    else if (mode) await onSelect(mode, enroll);
    await applyBankOffer(offer);
    await reloadBankOffers();
  } finally {
    hideLoader();
  }
}

function warningFor({ name, subClubProgramName }: Offer) {
  const appliedOffer = appliedBankOffer();
  if (appliedOffer && appliedOffer.name === name) return '';
  if (isAppliedStaffDiscount() && subClubProgramName !== CARD_OFFER)
    return I18n.t(
      appliedOffer
        ? 'checkout$.alertMsgBankOfferMissStaffAndSwitchBank'
        : 'checkout$.alertMsgBankOfferMissStaffNewSelect',
    );
  return I18n.t(appliedOffer ? 'checkout$.alertMsgBankOfferSwitchBank' : 'checkout$.alertMsgBankOfferNewSelect');
}

/** Opens the page where a card is enrolled for the offer, which is applied afterwards. */
function openEnrolment({ uid = '' }: Offer) {
  const { VOP } = getState().base.buConfig ?? {};
  const page = inLanguage({ en: VOP?.VOP_ENROL_PROMO_PAGE_EN, zt: VOP?.VOP_ENROL_PROMO_PAGE_ZH_HK });
  dispatch(VopActions.setVopComeFrom({ page: 'BankOffer' }));
  dispatch(CartActions.setBankPromotionAfterEnrol({ uid }));
  NavigationService.navigate('VOPPromotionDetail', {
    value: String(page ?? ''),
    bankDayUid: appliedBankOffer()?.uid,
  });
}

let isChoosing = false;
/** Allows only one choice at a time, because each changes the cart and its payment method. */
async function chooseOneAtATime(work: () => Promise<void>) {
  if (isChoosing) return;
  isChoosing = true;
  try {
    await work();
  } finally {
    isChoosing = false;
  }
}

/** Applies a bank offer to the cart, and changes the payment method if the offer requires it. */
export async function chooseBankOffer(offer: Offer, removeBankOffer: RemoveBankOffer) {
  if (isChoosing || appliedBankOffer()?.uid === offer.uid) return;
  if (offer.enabled && offer.needEnrollment && !offer.isEnrolled) openEnrolment(offer);
  else if (!isStaffDiscountLayoutEnabled())
    await chooseOneAtATime(async () => {
      const isApplied = await applyBankOffer(offer);
      const modes = await reloadBankOffers();
      if (isApplied) await switchToMethodOfOffer(appliedBankOffer() ?? offer, modes, removeBankOffer);
    });
  else if (validateBankPromo(offer)) await chooseOneAtATime(() => payFirst(offer));
  else if (await askForConfirmation(questionOf('BANK_OFFER_REMINDER', warningFor(offer))))
    await chooseOneAtATime(() => payFirst(offer));
}
