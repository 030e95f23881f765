import { useEffect } from 'react';
import { BackHandler, Platform } from 'react-native';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';

/** Two presses closer together than a finger can are one. */
const BOUNCE = 10;
const PATIENCE = 3000;
let lastBack = 0;

/** The thanks for an order have taken the place of all other screens, and the shop is still what lies behind them. */
function isAlone() {
  const { navigationRef } = NavigationService;
  const routes = navigationRef.isReady() ? navigationRef.getRootState()?.routes : undefined;
  return routes?.length === 1 && routes[0]?.name !== 'Tab';
}

/** Where nothing else takes the back key, a first press asks and a second one leaves the app. */
export function useExitOnSecondBack() {
  useEffect(() => {
    if (Platform.OS !== 'android') return undefined;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      if (isAlone()) {
        NavigationService.popToHomeTab();
        return true;
      }
      const elapsed = Date.now() - lastBack;
      if (elapsed > BOUNCE && elapsed < PATIENCE) {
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
