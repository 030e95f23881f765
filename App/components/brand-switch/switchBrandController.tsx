import { DoNotRemind } from '@/components/kit/DoNotRemind';
import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';

/** The box stays ticked when the question is cancelled. */
let isTicked = false;

/** Asks before the shop is changed, and tells whether to ask again. */
export const switchBrandController = (onConfirm: (isTicked: boolean) => void) =>
  Popup.Confirm({
    animationType: 'fade',
    content: I18n.t('brandSwitch.onSwitchBrandWarn'),
    footer: <DoNotRemind isTicked={isTicked} onChange={(ticked) => (isTicked = ticked)} />,
    onOk(hidden) {
      onConfirm(isTicked);
      isTicked = false;
      hidden();
    },
    onCancel: (hidden) => hidden(),
  });
