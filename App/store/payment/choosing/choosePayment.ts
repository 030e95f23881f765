import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { askForConfirmation } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import type { SavedCardRecord } from '@/services/account/records';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { CartValidationQuery } from '@/services/cart/CartApi';
import type { CartWsDTO } from '@/services/cart/records';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import { isAdditionalOrder } from '@/utils/cart/modes';
import { createReloadProofMap } from '@/utils/createReloadProofMap';
import AppStore from '../../AppStore';
import {
  isEnrolledInCardOffer,
  isAppliedBankOffer,
  isAppliedStaffDiscount,
  isStaffDiscountLayoutEnabled,
  LOSES_BANK_OFFER,
  LOSES_STAFF_DISCOUNT,
  switchPaymentAlertInfo,
} from '../../bank-offers/bankOffers';
import VopActions from '../../bank-offers/slice';
import { refreshCart } from '../../cart/loading/refreshCart';
import { currentCartGuid } from '../../cart/selectors';
import CartActions from '../../cart/slice';
import { dispatchAsync } from '../../dispatchAsync';
import type { ChosenPayment } from '../cartSlice';
import { chosenCards, reportPayment } from './paymentMode';

const { dispatch, getState } = AppStore;
const { getErrorMessage, getMessage } = MessageCatalog;

/** Removes the bank offer from the cart, then calls `proceed`. */
export type RemoveBankOffer = (proceed: () => void) => void;

/** The payment mode, as far as it is known: chosen in this checkout, or already stored in the cart. */
export function currentPaymentMode() {
  const { currentCart, payMode } = getState().cart;
  const stored = currentCart.paymentMode?.code;
  // An addition to an order is paid with the payment mode stored in its cart.
  return (isAdditionalOrder(currentCart) && stored) || payMode || stored;
}

/**
 * Shows a choice before the server has accepted it. Returns a function that restores the previous choice, unless the
 * shopper has switched to another cart.
 */
function storeMethod(card: SavedCardRecord | undefined, payMode: string, isEnrolled?: boolean) {
  const { cart, vop } = getState();
  const storeCard = (id: string | null, number: string, mode: string, enrolled: boolean) => {
    dispatch(CartActions.setBankCardId(id));
    dispatch(CartActions.setBankCardNumberSuccess(number));
    dispatch(CartActions.setPaymentModesSuccess(mode));
    dispatch(VopActions.setSelectedEnrolledCard(enrolled));
  };
  storeCard(card?.id ?? null, card?.cardNumber ?? '', payMode, isEnrolled ?? vop.selectedEnrolledCard);
  return () => {
    if (currentCartGuid(getState()) !== cart.currentCart.guid) return;
    storeCard(
      cart.setBankCardId,
      cart.bankCardNumber ?? '',
      cart.currentCart.paymentMode?.code ?? cart.payMode,
      vop.selectedEnrolledCard,
    );
    dispatch(CartActions.setSaveCardInd(cart.saveCardInd));
  };
}

/** Shows the payment mode of a cart that was changed in another tab or on another phone. */
export function showPaymentModeOf({ paymentMode }: CartWsDTO) {
  const mode = paymentMode?.code;
  if (mode && mode !== currentPaymentMode()) storeMethod(undefined, mode);
}

/** Allows only one choice at a time: with two requests, the server would keep the slower one. */
let isChoosing = false;
/** Sends the choice, and resolves with whether the server has accepted it. */
const sendChoice = (choice: ChosenPayment, takeBack: () => void) =>
  dispatchAsync<boolean>((resolve) => {
    isChoosing = true;
    const end = (isTaken: boolean) => () => {
      isChoosing = false;
      if (!isTaken) takeBack();
      resolve(isTaken);
    };
    return CartActions.setPaymentMode(choice, end(true), end(false));
  });

/** The platform recalculates the totals a moment after it has accepted a card. */
const RECALCULATION_TIME = 1000;
async function refreshSoon() {
  // Until then, ordering at the old price must not be possible.
  dispatch(CartActions.setCheckoutLoadingApi(true));
  await new Promise((resolve) => setTimeout(resolve, RECALCULATION_TIME));
  await refreshCart();
  dispatch(CartActions.setCheckoutLoadingApi(false));
}

/** The carts, by their GUID, for which the shopper has declined to save a new card. */
const savesNoCard = createReloadProofMap<true>('savesNoCard');
/** Stores whether the shopper wants to save a new card. */
export function chooseToSaveCard(isWanted: boolean) {
  const guid = currentCartGuid(getState()) ?? '';
  if (isWanted) savesNoCard.delete(guid);
  else savesNoCard.set(guid, true);
  dispatch(CartActions.setSaveCardInd(isWanted));
}
/** Saves a new card by default if the payment method allows it, unless the shopper has declined for this cart. */
export function saveCardByDefault(isPossible: boolean) {
  const { currentCart, setBankCardId } = getState().cart;
  const isSaved = Boolean(setBankCardId);
  dispatch(CartActions.setSaveCardInd(isPossible && (isSaved || !savesNoCard.has(currentCart.guid ?? ''))));
}

/** Selects a saved card. `enroll`: as the card that is enrolled for the bank's card offer. */
export async function setCardInfo(card: SavedCardRecord, enroll = false, isPreselected = false) {
  if (isChoosing) return false;
  const { currentCart } = getState().cart;
  const payMode = card.paymentMode?.code ?? PaymentModeConfig.visaMasterPaymentCode();
  const hasLayout = isStaffDiscountLayoutEnabled();
  const tellsEnrolled = isAdditionalOrder(currentCart) ? isEnrolledInCardOffer(card) : enroll;
  const takeBack = storeMethod(card, payMode, hasLayout ? enroll : undefined);
  dispatch(CartActions.setSaveCardInd(true));
  const choice = { payMode, enroll: hasLayout ? tellsEnrolled : undefined, isShow3DotLoading: true, isPreselected };
  const isTaken = await sendChoice(choice, takeBack);
  if (isTaken) await refreshSoon();
  return isTaken;
}

/** Selects another payment method, or a card that the shopper has yet to enter. */
export async function onSelect(payMode: string, enroll = false) {
  if (isChoosing) return false;
  const hasLayout = isStaffDiscountLayoutEnabled();
  const keepsNoCard = PaymentModeConfig.hideSaveCardBtnPaymentModeList().includes(payMode);
  if (isAdditionalOrder(getState().cart.currentCart)) dispatch(VopActions.setSelectedByOtherMethod(true));
  const takeBack = storeMethod(undefined, payMode, hasLayout ? enroll : undefined);
  if (keepsNoCard || payMode === PaymentModeConfig.visaMasterPaymentCode()) saveCardByDefault(!keepsNoCard);
  const isTaken = await sendChoice({ payMode, enroll: hasLayout ? enroll : undefined }, takeBack);
  if (isTaken) await refreshCart({ isShow3DotLoading: true });
  return isTaken;
}

const agreesTo = (title: string, content: string) =>
  askForConfirmation({ title, content, okText: I18n.t('confirm'), cancelText: I18n.t('wishlist.cancel') });

/**
 * Asks the server what the shopper would lose by changing the payment method. Resolves with the codes of these losses.
 */
const lossesOf = (payment: CartValidationQuery) =>
  dispatchAsync<readonly string[]>((resolve) =>
    CartActions.validateCart(
      { validation: 'TO_PAYMENT_METHOD', ...payment },
      () => resolve([]),
      (refusal) => {
        const { errors } = (refusal ?? {}) as { errors?: { msgCode?: string }[] };
        resolve(errors?.flatMap(({ msgCode }) => msgCode ?? []) ?? []);
      },
    ),
  );

/** The shop's message catalogue can override these codes. */
const codeOf = (name: string, usual: string) => getMessage(name) || usual;

export async function chooseCard(card: SavedCardRecord, removeBankOffer: RemoveBankOffer) {
  if (card.expired)
    FAEventLogger.sendErrorMessageEventLog({
      message: I18n.t('checkout$.cardExpiredError'),
      eventAction: 'warning',
    });
  const enroll = isEnrolledInCardOffer(card);
  const selectCard = () => void setCardInfo(card, enroll);
  if (!isStaffDiscountLayoutEnabled() || !(isAppliedStaffDiscount() || isAppliedBankOffer())) return selectCard();

  const codes = await lossesOf({
    paymentMode: card.paymentMode?.code,
    paymentDetailsId: card.id,
    useEnrolledCard: enroll,
  });
  const losesOffer = codes.includes(codeOf('BANK_PROMO_ERROR_CODE', LOSES_BANK_OFFER));
  const losesDiscount = codes.includes(codeOf('STAFF_DISCOUNT_ERROR_CODE', LOSES_STAFF_DISCOUNT));
  if (!losesOffer && !losesDiscount) return selectCard();
  const title =
    losesOffer && losesDiscount
      ? getMessage('MISSING_STAFF_AND_BANK_PROMO', true)
      : getErrorMessage(codes[0] ?? '', true);
  if (!(await agreesTo(I18n.t('checkout$.alertTitleBankOfferMissStaff'), title))) return;
  if (losesOffer) removeBankOffer(selectCard);
  else selectCard();
}

export async function chooseMethod(
  { key = '', useEnrolledCard = false }: { key?: string; useEnrolledCard?: boolean },
  removeBankOffer: RemoveBankOffer,
) {
  const selectMethod = () => void onSelect(key, useEnrolledCard);
  if (!isStaffDiscountLayoutEnabled()) return selectMethod();
  const codes = await lossesOf({ paymentMode: key, useEnrolledCard });
  if (!codes.length) return selectMethod();
  const { msg, removeBankOffer: losesOffer } = switchPaymentAlertInfo(codes);
  if (!(await agreesTo(getMessage('BANK_OFFER_REMINDER', true), msg))) return;
  if (losesOffer) removeBankOffer(selectMethod);
  else selectMethod();
}

/** The placed order that an additional cart adds to. */
export interface ParentPayment {
  paymentInfo?: { cardNumber?: string };
  useEnrolledCard?: boolean;
}

/** The card chosen for this cart, the one that paid the parent order, one with an offer, the default, or the only one. */
function cardToPreselect(cards: readonly SavedCardRecord[], chosen?: string | null, parent?: ParentPayment) {
  // A shopper who wants to enter another card may only have gone back to the cart, or to the express shop.
  if (chosen === null) return undefined;
  const usableCards = cards.filter(({ expired }) => !expired);
  const chosenCard = usableCards.find(({ id }) => id === chosen);
  if (chosenCard) return chosenCard;
  if (parent?.paymentInfo) {
    const { cardNumber: used } = parent.paymentInfo;
    return used ? usableCards.find(({ cardNumber }) => cardNumber === used) : undefined;
  }
  const usual = usableCards.find(isEnrolledInCardOffer) ?? usableCards.find(({ defaultPayment }) => defaultPayment);
  // An expired card remains the default one after the member has saved its successor.
  return usual ?? (usableCards.length === 1 ? usableCards[0] : undefined);
}

/** ID of the selected card if the checkout has preselected it, so that no other cart takes it for a choice. */
let preselectedId: string | undefined;

export function preselectCard(cards: readonly SavedCardRecord[], parent: ParentPayment | undefined, cart: CartWsDTO) {
  const { code = '' } = cart;
  if (!chosenCards.has(code)) {
    const { setBankCardId: last } = getState().cart;
    // A new cart takes over the shopper's last choice, but an addition is paid like its order.
    chosenCards.set(code, parent || last === preselectedId ? '' : (last ?? ''));
  }
  const chosen = chosenCards.get(code);
  const card = cardToPreselect(cards, chosen, parent);
  preselectedId = card?.id === chosen ? undefined : card?.id;
  const mode = currentPaymentMode();
  if (mode !== PaymentModeConfig.visaMasterPaymentCode()) {
    // Any other card would hide this payment method's selection, and be sent with the order.
    storeMethod(card?.paymentMode?.code === mode ? card : undefined, mode ?? '', false);
    return;
  }
  // The payment method is already a card; only the next page needs to know which one.
  const isKnown = !isStaffDiscountLayoutEnabled() && cart.paymentMode?.code === card?.paymentMode?.code;
  if (card && !isKnown) void setCardInfo(card, isEnrolledInCardOffer(card), true);
  else {
    storeMethod(
      card,
      PaymentModeConfig.visaMasterPaymentCode(),
      card ? undefined : ((parent ?? cart).useEnrolledCard ?? false),
    );
    saveCardByDefault(true);
    // Members who always pay with the same card choose nothing that would be reported.
    if (card) reportPayment(PaymentModeConfig.visaMasterPaymentCode());
  }
}
