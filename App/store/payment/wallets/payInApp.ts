import { logError } from '@/analytics/events/logError';
import { Popup, type PopupHandle } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import { openApp } from '@/platform/otherApps';
import AppStore from '../../AppStore';
import { isExpressNow } from '../../cart/selectors';

let waitingPopup: PopupHandle | undefined;
/** Whether the shopper may be paying in another app or window. */
export const isPayingInApp = () => waitingPopup !== undefined && waitingPopup.isOpen?.() !== false;
export function closePayInAppPopup() {
  waitingPopup?.hidden();
  waitingPopup = undefined;
}

/**
 * Shows a popup over the checkout while the shopper pays in another app. Popup blockers may silently stop the app's
 * window, but allow it after a tap. `onClose`: the shopper no longer waits for the payment.
 */
export function showPayInAppPopup(name: string, url: string, onClose?: () => void) {
  closePayInAppPopup();
  waitingPopup = Popup.Confirm({
    animationType: 'fade',
    title: I18n.t('payment.checkoutLoading').replaceAll('{R1}', () => name),
    content: I18n.t('payment.payInApp'),
    okText: I18n.t('payment.openApp'),
    cancelText: I18n.t('close'),
    isExpressDelivery: isExpressNow(AppStore.getState()),
    onOk: () => void openWalletUrl(url),
    onCancel() {
      closePayInAppPopup();
      onClose?.();
    },
  });
}

const openWalletUrl = (url: string) => openApp(url).catch(logError);

/** Opens the app in which an order is paid. */
export async function payInApp(name: string, url: string, onClose?: () => void) {
  await openWalletUrl(url);
  showPayInAppPopup(name, url, onClose);
}
