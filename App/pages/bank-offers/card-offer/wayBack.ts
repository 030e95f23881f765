import { isScreenOpen, NavigationService } from '@/navigation/NavigationService';
import AppStore from '@/store/AppStore';
import VopActions from '@/store/bank-offers/slice';

const { dispatch, getState } = AppStore;

/** A push message can have led out of the checkout and of the linking that began there. */
export const isFromCheckout = () =>
  ['Checkout', 'BankOffer'].includes(getState().vop.vopComeFrom.page ?? '') && isScreenOpen('Checkout');

/** Ends the linking of a card, and returns to the page where it started. */
export function leaveCardLinking() {
  NavigationService.popTo(isFromCheckout() ? 'Checkout' : 'VOPPromotionDetail');
  // Otherwise, the next card would also be treated as linked from the checkout.
  dispatch(VopActions.setVopComeFrom({}));
}
