import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';

/**
 * Shows a message. Calls `onRead` when "OK" is pressed, or when a link has closed the message. With `leave`, a second
 * button leaves the store.
 */
export const showMessage = (content: string, onRead?: () => void, leave?: () => void) =>
  Popup.Confirm({
    content,
    okText: I18n.t('scan.confirm'),
    cancelText: leave ? I18n.t('scan.quit') : '',
    onOk(hidden) {
      hidden();
      onRead?.();
    },
    onCancel(hidden) {
      hidden();
      leave?.();
    },
    onDismissed: onRead,
  });
