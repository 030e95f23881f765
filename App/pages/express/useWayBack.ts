import { useFocusEffect, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback } from 'react';
import { NavigationService } from '@/navigation/NavigationService';
import type { ExpressTabParams } from '@/navigation/params';
import { onBackKey } from '@/platform/backKey';

const TABS = ['ExpressHomeScreen', 'Category', 'OrderHistoryIndex'];

/**
 * The way back from the express cart and orders: to the tab that was left for them, or to the page below. Where an address
 * has opened them, the usual shop lies below, and they lead to the express one's home page instead.
 */
export function useWayBack() {
  const navigation = useNavigation<{
    navigate: (tab: string) => void;
    goBack: () => void;
    getState: () => { index: number; routes: readonly { name: string }[] };
  }>();
  const { name, params } = useRoute<RouteProp<ExpressTabParams, 'Cart' | 'OrderHistoryIndex'>>();
  const tab = TABS[params?.lastIndex ?? -1];
  const leave = useCallback(() => {
    const { routes, index } = navigation.getState();
    if (tab && tab !== name) navigation.navigate(tab);
    else if (routes[index - 1]?.name === 'Tab') NavigationService.popToExpressHomeTab();
    else navigation.goBack();
  }, [navigation, name, tab]);
  useFocusEffect(
    useCallback(
      () =>
        onBackKey(() => {
          setTimeout(leave);
          return true;
        }),
      [leave],
    ),
  );
  return leave;
}
