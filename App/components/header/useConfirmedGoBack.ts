import { useCallback, useEffect, useRef } from 'react';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Popup, type PopupHandle } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import { onBackKey } from '@/platform/backKey';

/** Goes back from a page, asking first while there are unsaved changes. The dialog closes once these are saved. */
export function useConfirmedGoBack(isUnsaved: boolean) {
  const navigation = useAppNavigation();
  const question = useRef<PopupHandle>(undefined);
  const showConfirmation = useCallback(() => {
    question.current = Popup.Confirm({
      animationType: 'fade',
      title: I18n.t('changeProfile.unsavedTitle'),
      content: I18n.t('changeProfile.unsavedContent'),
      cancelText: I18n.t('changeProfile.leave'),
      okText: I18n.t('changeProfile.stay'),
      onOk: (hidden) => hidden(),
      onCancel(hidden) {
        hidden();
        navigation.leave();
      },
    });
  }, [navigation]);
  useEffect(() => (isUnsaved ? () => question.current?.hidden() : undefined), [isUnsaved]);
  useEffect(() => {
    navigation.setOptions({ gestureEnabled: !isUnsaved });
    if (!isUnsaved) return undefined;
    return onBackKey(() => {
      if (!navigation.isFocused()) return false;
      showConfirmation();
      return true;
    });
  }, [showConfirmation, isUnsaved, navigation]);
  return isUnsaved ? showConfirmation : () => navigation.goBack();
}
