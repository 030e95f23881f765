/*
 * Takes the shopper out of paying with points, after a confirmation. `leavePointsPage` combines
 * the other two functions: the popup comes first, and the return to the thank-you page follows if
 * the shopper agrees.
 */
import { createLeaveConfirmation } from '@/components/popup/createLeaveConfirmation';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { PointsParams, RouteParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';

/**
 * Shared by the whole module, because a new one for each call could not recognise repeated taps.
 */
const confirmLeave = createLeaveConfirmation();

/** Asks whether the shopper really wants to leave. Repeated taps open only one popup. */
export const clickClose = (onLeave?: () => void) =>
  confirmLeave({
    title: I18n.t('citiPoint.verifyIdentity_leaveAlertTitle'),
    content: I18n.t('citiPoint.verifyIdentity_leaveAlertContent'),
    okText: I18n.t('citiPoint.common_backBtn'),
    cancelText: I18n.t('citiPoint.common_cancelBtn'),
    // The popup receives the callback instead of it being called here, so closing comes before
    // leaving.
    onOk: (hidden) => hidden(onLeave),
  });

/** Returns to the order's thank-you page. */
export const returnToThankYouPage = (params: Omit<RouteParams['CheckoutSuccess'], 'checkoutOrderNumber'>) =>
  NavigationService.popTo('CheckoutSuccess', {
    ...params,
    checkoutOrderNumber: AppStore.getState().citiPoint.orderInfo.orderNumber ?? '',
    skipAdditionalOrder: true,
  });

export const leavePointsPage = ({ isExpressDelivery, citiPwpSource }: PointsParams) =>
  clickClose(() => returnToThankYouPage({ isExpressDelivery, citiPwpSource }));
