import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';

/** Shows a message with one button. Calls `onRead` when it is pressed, or when a link has closed the message. */
export const showMessage = (content: string, onRead?: () => void) =>
  Popup.Confirm({
    content,
    okText: I18n.t('scan.confirm'),
    cancelText: '',
    onOk(hidden) {
      hidden();
      onRead?.();
    },
    onDismissed: onRead,
  });
