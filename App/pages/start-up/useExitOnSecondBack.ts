import { useEffect } from 'react';
import { BackHandler, Platform } from 'react-native';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';

/** Two presses closer together than a finger can are one. */
const BOUNCE = 10;
const PATIENCE = 3000;
let lastBack = 0;

/** Where nothing else takes the back key, a first press asks and a second one leaves the app. */
export function useExitOnSecondBack() {
  useEffect(() => {
    if (Platform.OS !== 'android') return undefined;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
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
