import { Popup, type Hide } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import { isExpressMode } from './modes';

let isOpen = false;

/** Says that so many cannot be bought. A burst of refusals opens one alert. */
export function showTooMax(onClose?: () => void) {
  if (isOpen) return;
  isOpen = true;
  const close = (hidden: Hide) => {
    isOpen = false;
    hidden();
    onClose?.();
  };
  const host = Popup.Alert({
    animationType: 'fade',
    content: I18n.t('numberStep.valueTooMaxTitle'),
    cancelText: I18n.t('ok'),
    onOk: close,
    onCancel: close,
    isExpressMode: isExpressMode(AppStore.getState().cart.currentCart),
    error_code: '2400001',
  });
  if (!host) isOpen = false;
}
