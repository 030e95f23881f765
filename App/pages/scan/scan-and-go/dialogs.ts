import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';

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
