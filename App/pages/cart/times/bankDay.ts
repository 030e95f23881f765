/*
 * Applies and removes bank offers on the cart, along with the payment method they require.
 * chooseOffer asks the shopper if the method has to change, sets it, and then requests the offer
 * through applyPromotions. Once that succeeds, the cart, payment modes and offers are reloaded,
 * and choosePayment picks a card or method from the fresh modes. State is read from the store at
 * each call, and results go to the caller through onDone, with a Failure or with nothing.
 */
import { askForConfirmation } from '@/components/popup/alerts';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { BankOfferRecord, CartWsDTO, PaymentModeRecord } from '@/services/cart/records';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import AppStore from '@/store/AppStore';
import {
  canApplyWorldCupOffer,
  checkPrefixMatch,
  getSupportedCardsPrefix,
  supportProgram,
} from '@/store/bank-offers/bankOffers';
import CartActions from '@/store/cart/slice';
import { getPaymentMode } from '@/utils/cart/prices';

export const bankDayText = (code: string) => MessageCatalog.getMessage(code, true);

/** The payment method required on a bank's promotion day. Without one, there are no such offers. */
export const bankDayPaymentMode = () =>
  String(AppStore.getState().base.buConfig?.PAYMENT?.WORLD_CUP_PAYMENT_CODE ?? '') || undefined;

const isCombinable = ({ type }: BankOfferRecord) => type === 'COMBINABLE';
/**
 * Leaves out banners, which can't be chosen. chooseOffer filters with isCombinable alone, so
 * banners of that type do count there.
 */
export const combinableOffers = (offers: readonly BankOfferRecord[] = []) =>
  offers.filter((offer) => isCombinable(offer) && offer.isBanner !== true);
/** Offers that apply together have a single ID, joined from their own. */
export const appliedOfferIds = ({ appliedBankDayPromotions }: CartWsDTO) =>
  appliedBankDayPromotions?.[0]?.uid?.split('-') ?? [];

/** The ID to request, so that an applied offer of another type is kept along with the chosen one. */
export function offerIdsToApply(chosen: string, inForce: readonly string[], combinable: readonly string[]) {
  // Of two applied IDs, the second is taken as the one of another type, which matches the order in
  // which the joined ID is built below. A single ID counts as such only if it isn't combinable.
  const [first, second] = inForce;
  const otherOffer = inForce.length === 1 ? !combinable.includes(first ?? '') && first : second;
  return otherOffer && !inForce.includes(chosen) ? `${chosen}-${otherOffer}` : chosen;
}

/**
 * If the member has a saved card of this bank, selects it. If the offer excludes that card, selects the first payment
 * method that is still available.
 */
function choosePayment(applied: readonly BankOfferRecord[], modes: readonly PaymentModeRecord[] = []) {
  const { dispatch } = AppStore;
  const { account, cart } = AppStore.getState();
  const cards = account.creditCardList ?? [];
  // The first listed offer tells which cards belong to the bank; the offers just applied decide
  // further down whether such a card may be used.
  const [firstListed = {}] = cart.bankOfferList.bankDayPromotions ?? [];
  const matchingCard = cards.find((card) => checkPrefixMatch(card, getSupportedCardsPrefix(firstListed)));
  // Without a card of this bank, the payment method stays as it is.
  if (!matchingCard) return;
  const prefixes = getSupportedCardsPrefix(applied[0] ?? {});
  const isOpenTo = applied.some(({ type = '' }) => ['COMBINABLE', 'COMBINED'].includes(type))
    ? canApplyWorldCupOffer(matchingCard, applied)
    : supportProgram(matchingCard, applied);
  // Searches all cards again with the prefixes of the applied offer, so the result may differ from
  // matchingCard.
  const card = isOpenTo && cards.find((candidate) => checkPrefixMatch(candidate, prefixes));
  if (card) {
    dispatch(CartActions.setBankCardId(card.id ?? null));
    dispatch(CartActions.setSaveCardInd(true));
    dispatch(CartActions.setBankCardNumberSuccess(card.cardNumber));
    dispatch(CartActions.setPaymentMode(card.paymentMode?.code ?? ''));
    return;
  }
  // Only an explicit false counts as available, so a mode without the flag is passed over. If none
  // is left, nothing changes.
  const code = modes.find(({ dimmed }) => dimmed === false)?.code;
  if (!code) return;
  if (code === PaymentModeConfig.visaMasterPaymentCode()) dispatch(CartActions.setSaveCardInd(false));
  // Clears the card so that the fallback method isn't combined with one selected earlier.
  dispatch(CartActions.setBankCardId(null));
  dispatch(CartActions.setPaymentMode(code));
}

/**
 * The callback is tied to the payment modes request, because choosePayment needs the fresh modes
 * for its fallback.
 */
function reloadCart(onModes?: (modes?: readonly PaymentModeRecord[]) => void) {
  AppStore.dispatch(CartActions.getPaymentModes(onModes));
  AppStore.dispatch(CartActions.getCurrentCart({ comeFrom: 'back', isShow3DotLoading: true }));
  AppStore.dispatch(CartActions.getBankOffer({ type: 'COMBINABLE' }));
}

/** The offers that an error is about, and its message. */
export interface Failure {
  /**
   * Empty if a removal fails while the cart has no offer ID.
   */
  uids: readonly string[];
  message: string;
}
type OnDone = (failure?: Failure) => void;

function errorMessageOf(error: Partial<ApiError>) {
  const code = getHybrisErrorCode(error);
  if (code === 'E130003') return bankDayText('CART_WORLD_CUP_OFFER_NOT_SELECTED');
  // Prefers the text for the error code, then the error's own message, and then the catalog's
  // answer with its second argument set. An empty text falls through to the next.
  return MessageCatalog.getErrorMessage(code) || error.message || MessageCatalog.getErrorMessage(code, true);
}

function applyPromotions(uids: string, choosesPayment: boolean, onDone: OnDone) {
  const onSuccess = (answer: unknown) => {
    // Taken from the answer, so the payment choice doesn't depend on the cart reload that starts
    // below.
    const { appliedBankDayPromotions: applied = [] } = answer as CartWsDTO;
    onDone();
    reloadCart(choosesPayment ? (modes) => choosePayment(applied, modes) : undefined);
  };
  const onFailure = (error: unknown) => {
    // Splits a joined ID, so 'A-X' puts the message under the row of A as well as that of X, if
    // listed.
    onDone({ uids: uids.split('-'), message: errorMessageOf(error as ApiError) });
    reloadCart();
  };
  AppStore.dispatch(CartActions.setBankOffer(uids, onSuccess, onFailure, false));
}

/** Applies an offer. It may need another payment method, which the shopper has to agree to first. */
export async function chooseOffer(uid: string, onDone: OnDone) {
  const { currentCart, bankOfferList } = AppStore.getState().cart;
  const mode = bankDayPaymentMode();
  // Returns without calling onDone, as there are no such offers then.
  if (!mode) return;
  // If the cart already uses the required method, there is nothing to ask and no payment to choose
  // afterwards.
  if (getPaymentMode(currentCart) === mode) {
    applyPromotions(uid, false, onDone);
    return;
  }
  // Offers without an ID drop out, because flatMap flattens the empty array away.
  const combinable = (bankOfferList.bankDayPromotions ?? []).filter(isCombinable).flatMap((offer) => offer.uid ?? []);
  const uids = offerIdsToApply(uid, appliedOfferIds(currentCart), combinable);
  const isAgreed = await askForConfirmation({
    maskOpacity: 0.7,
    title: bankDayText('WORLD_CUP_POP_UP_TITLE'),
    content: bankDayText('WORLD_CUP_POP_UP_CONTENT'),
    okText: bankDayText('WORLD_CUP_POP_UP_CONFIRM'),
    cancelText: bankDayText('WORLD_CUP_POP_UP_CANCEL'),
  });
  // Nothing has been dispatched up to here, so declining leaves the cart and any earlier message
  // alone.
  if (!isAgreed) return;
  AppStore.dispatch(CartActions.setBankCardId(null));
  const onFailure = (error: unknown) => onDone({ uids: [uid], message: errorMessageOf(error ?? {}) });
  // The offer is requested only after the method has been set. If that fails, onFailure names just
  // the chosen offer, as none has been requested yet.
  AppStore.dispatch(CartActions.setPaymentMode(mode, () => applyPromotions(uids, true, onDone), onFailure));
}

/** Removes the chosen offer, but keeps one of another type. */
export function removeChosenOffer(onDone: OnDone) {
  const { currentCart } = AppStore.getState().cart;
  const [, otherOffer] = appliedOfferIds(currentCart);
  const onSuccess = () => {
    onDone();
    reloadCart();
  };
  // For 'A-X' this requests X alone, so that A goes and X stays.
  if (otherOffer) {
    AppStore.dispatch(CartActions.setBankOffer(otherOffer, onSuccess));
    return;
  }
  const uid = currentCart.appliedBankDayPromotions?.[0]?.uid;
  const onFailure = (error: unknown) => {
    // The error may be undefined, and errorMessageOf needs an object to read from.
    onDone({ uids: uid ? [uid] : [], message: errorMessageOf(error ?? {}) });
    reloadCart();
  };
  AppStore.dispatch(CartActions.removeBankPromotion({ uid }, onSuccess, onFailure));
}
