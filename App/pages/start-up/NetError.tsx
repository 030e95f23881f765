import { StackActions, useIsFocused, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { needsLogin } from '@/navigation/AppRouterIntercepts';
import type { RouteParams } from '@/navigation/params';
import { getNetwork } from '@/platform/network';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { useIsOffline } from '@/store/base/useIsOffline';
import type { RootState } from '@/store/reducers';
import { NoNetWork } from './NoNetWork';
import { NoNetWorkQrCode } from './NoNetWorkQrCode';

/** Shown instead of a screen that was opened while offline, and replaced by it when the connection is back. */
export function NetError() {
  const { name = 'Tab', params } = useRoute<RouteProp<RouteParams, 'NetError'>>().params ?? {};
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const isFocused = useIsFocused();
  const isQrCode = useSelector(({ base }: RootState) => base.isQrCode);

  const toQrCode = () => void AppStore.dispatch(BaseActions.setQrCode(!isQrCode));
  const tryAgain = () => {
    if (AppStore.getState().base.isConnected === false) {
      // Browsers can be mistaken, or report the connection late.
      void getNetwork().then(({ type, isConnected }) =>
        AppStore.dispatch(BaseActions.setConnection(type, isConnected)),
      );
      return;
    }
    // Guests would get a login page that they never asked for.
    if (name === 'Tab' || needsLogin(name)) navigation.popTo('Tab');
    // Not `popTo`: that would go back to an open screen of the same name, which may still show another category.
    else navigation.dispatch(StackActions.replace(name, params));
  };
  const isOffline = useIsOffline();
  const proceed = useEffectEvent(tryAgain);
  useEffect(() => {
    if (!isOffline && isFocused && !isQrCode) proceed();
  }, [isOffline, isFocused, isQrCode]);
  return isQrCode ? (
    <NoNetWorkQrCode clickGoBack={toQrCode} />
  ) : (
    <NoNetWork
      netError
      tryAgain={tryAgain}
      qrCode={toQrCode}
      goBack={navigation.canGoBack() ? navigation.goBack : undefined}
    />
  );
}
