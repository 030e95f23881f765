import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { askForConfirmation } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { changeNotificationPermission } from '@/platform/permissions/system';
import { optOutIfBlocked, refreshPermission, setMarketingOptIn } from '@/store/notification/permission';
import type { RootState } from '@/store/reducers';

/** Explains that the device does not show notifications, and offers to change that. */
const askForSettings = () =>
  askForConfirmation({
    title: I18n.t('mySetting.permissionDialogTitle'),
    content: I18n.t('mySetting.permissionDialogContent'),
    cancelText: I18n.t('mySetting.permissionCancel'),
    okText: I18n.t('mySetting.permissionConfirm'),
  });

/** Whether the shop may send notifications, which requires the system's permission and the shopper's consent. */
export function usePushNotifications() {
  const isOn = useSelector(({ base }: RootState) => base.cmsNotificationEnable ?? true);
  useEffect(() => void optOutIfBlocked(), []);

  const change = useSingleFlight(async () => {
    if (await refreshPermission()) setMarketingOptIn(!isOn);
    else if (await askForSettings()) {
      await changeNotificationPermission();
      // The shopper has just decided in the system's settings, so the app adopts that choice.
      setMarketingOptIn((await refreshPermission()) ?? false);
    }
  });
  return { isOn, change };
}
