import { Popup, type Hide, type PopupHost } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import { isExpressMode } from './modes';

let shown: PopupHost | undefined;

/** Says that so many cannot be bought. A burst of refusals opens one alert. */
export function showTooMax(onClose?: () => void) {
  if (shown?.isOpen?.()) return;
  const close = (hidden: Hide) => {
    hidden();
    onClose?.();
  };
  shown = Popup.Alert({
    animationType: 'fade',
    content: I18n.t('numberStep.valueTooMaxTitle'),
    cancelText: I18n.t('ok'),
    onOk: close,
    onCancel: close,
    isExpressMode: isExpressMode(AppStore.getState().cart.currentCart),
    error_code: '2400001',
  });
}
