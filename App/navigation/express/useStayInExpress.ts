import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { Platform } from 'react-native';
import { askToLeaveExpress } from '@/components/header/leaveExpress';
import { onBackKey } from '@/platform/backKey';
import { currentRoute } from '../NavigationService';

/**
 * The back key does not lead out of the express shop: the usual one needs its own cart first. In a browser, where a step
 * back without any effect would seem broken, it asks. Navigation by the app itself is not blocked.
 */
export function useStayInExpress(isInside: boolean) {
  const navigation = useNavigation();
  useEffect(() => {
    if (!isInside) return undefined;
    return onBackKey(() => {
      // From the other tabs it leads to the first one.
      const isLast =
        navigation.isFocused() && ['ExpressHomeScreen', 'ExpressTabs'].includes(currentRoute()?.name ?? '');
      if (isLast && Platform.OS === 'web') askToLeaveExpress();
      return isLast;
    });
  }, [navigation, isInside]);
}
