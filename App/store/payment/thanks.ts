import { closeAlert } from '@/components/popup/alerts';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import AppStore from '../AppStore';
import { isExpressNow } from '../cart/selectors';
import { keepTimeslotOrdered } from '../delivery/chosenTimeslot';
import type { ThankYou } from './openPayment';
import { closeNote } from './wallets/payInApp';

type Thanks = RouteParams['CheckoutSuccess'];

/** Thanks for an order that the server calls paid. Its payment is remembered until the thanks can be seen. */
export function showThankYouPage(
  orderNumber: string,
  { thankYouPageNavigate, thankYouPageNavigatePayload }: ThankYou = {},
) {
  closeNote();
  // It can still say that the payment is in doubt.
  closeAlert();
  const name = thankYouPageNavigate ?? 'CheckoutSuccess';
  // A payment can end on its page and be found paid at the same moment.
  const front = currentRoute();
  if (front?.name === name && (front.params as Partial<Thanks> | undefined)?.checkoutOrderNumber === orderNumber)
    return;
  const { isExpressDelivery, isAdditional } = thankYouPageNavigatePayload ?? {};
  // Other orders have their own times, and the usual cart may be waiting with another one.
  if (name === 'CheckoutSuccess' && !isExpressDelivery && !isAdditional) void keepTimeslotOrdered();
  const params = { ...thankYouPageNavigatePayload, checkoutOrderNumber: orderNumber, cameFrom: 'paymentgateway' };
  if (isExpressNow(AppStore.getState())) {
    NavigationService.popTo(isExpressDelivery ? 'ExpressTabs' : 'Tab');
    NavigationService.navigate(name, params);
  } else NavigationService.jump({ name, params });
}
