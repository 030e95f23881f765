import { Popup, type HidePopup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import { isSensorAvailable, simplePrompt } from '@/platform/biometrics';

interface Answers {
  onOk: () => void;
  onCancel?: () => void;
}

/** Shows the phone's biometric prompt. Resolves to undefined if it could not be shown. */
export const promptBiometrics = () =>
  simplePrompt({ promptMessage: ' ', cancelLabel: I18n.t('cancel') }).then(
    ({ success }) => success,
    () => undefined,
  );

async function showBiometricPopup(
  change: 'enable' | 'disable',
  texts: object,
  onOk: (hidden: HidePopup) => void,
  onCancel?: () => void,
) {
  const { biometryType } = await isSensorAvailable();
  Popup.Confirm({
    animationType: 'fade',
    title: biometryType && I18n.t(`biometrics.${change}${biometryType}Title`),
    ...texts,
    onOk,
    onCancel(hidden) {
      hidden();
      onCancel?.();
    },
    onDismissed: onCancel,
  });
}

/** Asks whether to enable biometric login, and then for a first scan. */
export const showEnablePopup = ({ onOk, onCancel }: Answers) =>
  showBiometricPopup(
    'enable',
    { content: I18n.t('biometrics.enableBiometricsMessageAndroid'), okText: I18n.t('biometrics.yes') },
    async (hidden) => {
      const isSeen = await promptBiometrics();
      if (isSeen === undefined) return;
      hidden();
      if (isSeen) onOk();
      else onCancel?.();
    },
    onCancel,
  );

/** Asks before biometric login is disabled. A failed scan can be repeated. */
export const showDisablePopup = ({ onOk, onCancel }: Answers) =>
  showBiometricPopup(
    'disable',
    { content: I18n.t('biometrics.disableBiometricsMessage'), okText: I18n.t('biometrics.continue') },
    async (hidden) => {
      if (!(await promptBiometrics())) return;
      hidden();
      onOk();
    },
    onCancel,
  );
