import { useEffect } from 'react';
import { BackHandler, Platform } from 'react-native';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';

/** Two presses in less time (ms) than a finger needs count as one. */
const BOUNCE = 10;
const TIMEOUT = 3000;
let lastBack = 0;

/** Whether the thank-you page of an order has replaced the shop's tabs. Going back then opens them again. */
function isAlone() {
  const { navigationRef } = NavigationService;
  const routes = navigationRef.isReady() ? navigationRef.getRootState()?.routes : undefined;
  return routes?.length === 1 && routes[0]?.name !== 'Tab';
}

/** If nothing else handles the back key, the first press asks for a second one, which exits the app. */
export function useExitOnSecondBack() {
  useEffect(() => {
    if (Platform.OS !== 'android') return undefined;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      if (isAlone()) {
        NavigationService.popToHomeTab();
        return true;
      }
      const elapsed = Date.now() - lastBack;
      if (elapsed > BOUNCE && elapsed < TIMEOUT) {
        BackHandler.exitApp();
        return false;
      }
      Toast.show(I18n.t('startUp.backPressExitAppToast'), { duration: 1500, position: Toast.positions.BOTTOM });
      lastBack = Date.now();
      return true;
    });
    return () => subscription.remove();
  }, []);
}
