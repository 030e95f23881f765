import { DontAskAgainCheckbox } from '@/components/kit/DontAskAgainCheckbox';
import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';

/** The shopper does not want to be asked again until the app restarts. */
let isSilent = false;

export const SwitchBrandController = () => (
  <DontAskAgainCheckbox isChecked={isSilent} onChange={(isTicked) => (isSilent = isTicked)} />
);

/** Asks before the cart changes to another store. */
export function ConfirmPop(proceed: (isSilent?: boolean) => void) {
  if (isSilent) {
    proceed();
    return;
  }
  Popup.Confirm({
    content: I18n.t('delivery.confirmPop'),
    footer: <SwitchBrandController />,
    okText: I18n.t('confirm'),
    cancelText: I18n.t('cancel'),
    onOk(hidden) {
      hidden();
      proceed(isSilent);
    },
    onCancel(hidden) {
      isSilent = false;
      hidden();
    },
    onDismissed() {
      isSilent = false;
    },
  });
}
