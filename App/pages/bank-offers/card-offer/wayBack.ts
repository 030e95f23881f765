import { StackActions } from '@react-navigation/core';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteName } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import VopActions from '@/store/bank-offers/slice';

const { dispatch, getState } = AppStore;

export const isFromCheckout = () => ['Checkout', 'BankOffer'].includes(getState().vop.vopComeFrom.page ?? '');

/** Shows a screen as it was left. */
export const returnTo = (name: RouteName) =>
  NavigationService.navigationRef.dispatch(StackActions.popTo(name, undefined, { merge: true }));

/** Ends the linking of a card, and leads back to where it was begun. */
export function returnFromOffer() {
  returnTo(isFromCheckout() ? 'Checkout' : 'VOPPromotionDetail');
  // Another card may be linked from elsewhere, and no order would want the offer then.
  dispatch(VopActions.setVopComeFrom({}));
}
