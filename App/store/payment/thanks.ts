import { closeAlert } from '@/components/popup/alerts';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import AppStore from '../AppStore';
import { isExpressNow } from '../cart/selectors';
import { markTimeslotOutdated } from '../delivery/chosenTimeslot';
import type { ThankYou } from './openPayment';
import { closePayInAppPopup } from './wallets/payInApp';

type Thanks = RouteParams['CheckoutSuccess'];

/**
 * Opens the thank-you page for an order that the server reports as paid. The payment stays saved until the page is
 * shown.
 */
export function showThankYouPage(
  orderNumber: string,
  { thankYouPageNavigate, thankYouPageNavigatePayload }: ThankYou = {},
) {
  closePayInAppPopup();
  // An open alert may still say that the payment is unclear.
  closeAlert();
  const name = thankYouPageNavigate ?? 'CheckoutSuccess';
  // The payment page and another check may find the order paid at the same moment.
  const front = currentRoute();
  if (front?.name === name && (front.params as Partial<Thanks> | undefined)?.checkoutOrderNumber === orderNumber)
    return;
  const { isExpressDelivery, isAdditional } = thankYouPageNavigatePayload ?? {};
  // Other orders have their own timeslots, and the usual cart may be waiting with a different one.
  if (name === 'CheckoutSuccess' && !isExpressDelivery && !isAdditional) void markTimeslotOutdated();
  const params = { ...thankYouPageNavigatePayload, checkoutOrderNumber: orderNumber, cameFrom: 'paymentgateway' };
  if (isExpressNow(AppStore.getState())) {
    NavigationService.popTo(isExpressDelivery ? 'ExpressTabs' : 'Tab');
    NavigationService.navigate(name, params);
  } else NavigationService.jump({ name, params });
}
