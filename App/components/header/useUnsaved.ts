import { useCallback, useEffect } from 'react';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import { onBackKey } from '@/platform/backKey';

/** The way back of a page, which asks first while there is something to lose. */
export function useUnsaved(isUnsaved: boolean) {
  const navigation = useAppNavigation();
  const ask = useCallback(
    () =>
      Popup.Confirm({
        animationType: 'fade',
        title: I18n.t('changeProfile.unsavedTitle'),
        content: I18n.t('changeProfile.unsavedContent'),
        cancelText: I18n.t('changeProfile.leave'),
        okText: I18n.t('changeProfile.stay'),
        onOk: (hidden) => hidden(),
        onCancel(hidden) {
          hidden();
          navigation.goBack();
        },
      }),
    [navigation],
  );
  useEffect(() => {
    navigation.setOptions({ gestureEnabled: !isUnsaved });
    if (!isUnsaved) return undefined;
    return onBackKey(() => {
      if (!navigation.isFocused()) return false;
      ask();
      return true;
    });
  }, [ask, isUnsaved, navigation]);
  return isUnsaved ? ask : () => navigation.goBack();
}
