import { DontAskAgainCheckbox } from '@/components/kit/DontAskAgainCheckbox';
import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';

/** The checkbox stays ticked when the popup is cancelled. */
let isTicked = false;

/**
 * Asks for a confirmation before another shop is selected. `isTicked` means that the shopper does not want to be asked
 * again.
 */
export const switchBrandController = (onConfirm: (isTicked: boolean) => void) =>
  Popup.Confirm({
    animationType: 'fade',
    content: I18n.t('brandSwitch.onSwitchBrandWarn'),
    footer: <DontAskAgainCheckbox isChecked={isTicked} onChange={(ticked) => (isTicked = ticked)} />,
    onOk(hidden) {
      onConfirm(isTicked);
      isTicked = false;
      hidden();
    },
    onCancel: (hidden) => hidden(),
  });
