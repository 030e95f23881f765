import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { Platform } from 'react-native';
import { askToLeaveExpress } from '@/components/header/leaveExpress';
import { onBackKey } from '@/platform/backKey';
import { currentRoute } from '../NavigationService';

/**
 * The back key does not leave the express shop, because the usual shop needs its own cart first. In a browser, where
 * Back without any effect would seem broken, a popup asks the shopper. Navigation by the app itself is not blocked.
 */
export function useStayInExpress(isInside: boolean) {
  const navigation = useNavigation();
  useEffect(() => {
    if (!isInside) return undefined;
    return onBackKey((isEscape) => {
      // On the other tabs, the back key opens the first one.
      const isLast =
        !isEscape &&
        navigation.isFocused() &&
        ['ExpressHomeScreen', 'ExpressTabs'].includes(currentRoute()?.name ?? '');
      if (isLast && Platform.OS === 'web') askToLeaveExpress();
      return isLast;
    });
  }, [navigation, isInside]);
}
