import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import AppStore from '../../AppStore';
import { selectBankOffers } from '../../cart/selectors';
import CartActions from '../../cart/slice';
import { applyBankOffer, cardForOffer, appliedBankOffer, reloadBankOffers } from './chooseBankOffer';
import { onSelect, setCardInfo } from './choosePayment';

const { dispatch, getState } = AppStore;

/** The offer that was chosen before the card was linked, or else the shop's preferred one. */
function wantedOffer() {
  const { base, cart, vop } = getState();
  if (vop.vopComeFrom.page === 'BankOffer') return cart.bankPromotionAfterEnrol?.uid as string | undefined;
  const offers = selectBankOffers(getState()).filter(({ needEnrollment }) => needEnrollment);
  const preferred = base.buConfig?.VOP?.DEFAULT_SELECT_VOP_PROMOTION_CODE;
  return (offers.find(({ uid }) => uid === preferred) ?? offers[0])?.uid;
}

/** Applies the offer for which a card has just been linked, and selects that card. */
export async function applyOfferForLinkedCard() {
  const uid = wantedOffer();
  const isTaken = uid ? await applyBankOffer({ uid }) : false;
  const modes = await reloadBankOffers();
  if (!isTaken) return;
  const card = cardForOffer(appliedBankOffer() ?? {});
  const mode = modes.find(({ dimmed }) => !dimmed)?.code;
  // Not awaited, because the checkout shows its progress itself.
  if (card) void setCardInfo(card, true);
  else if (mode) {
    void onSelect(mode, true);
    if (mode === PaymentModeConfig.visaMasterPaymentCode()) dispatch(CartActions.setSaveCardInd(false));
  }
}
