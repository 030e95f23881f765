import { Popup } from '@/components/popup/Popup';
import { I18n, type TextKey } from '@/i18n';

/** Says something that has one button, and goes on when it is pressed, or a link has led away from it. */
export const say = (content: string, then?: () => void) =>
  Popup.Confirm({
    content,
    okText: I18n.t('scan.confirm'),
    cancelText: '',
    onOk(hidden) {
      hidden();
      then?.();
    },
    onUnanswered: then,
  });

interface Question {
  content: TextKey;
  okText: TextKey;
  cancelText: TextKey;
  onOk: () => void;
  onCancel?: () => void;
}
export const ask = ({ content, okText, cancelText, onOk, onCancel }: Question) =>
  Popup.Confirm({
    content: I18n.t(content),
    okText: I18n.t(okText),
    cancelText: I18n.t(cancelText),
    onOk(hidden) {
      hidden();
      onOk();
    },
    onCancel(hidden) {
      hidden();
      onCancel?.();
    },
    onUnanswered: onCancel,
  });
