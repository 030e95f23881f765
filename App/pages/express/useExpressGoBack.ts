import {
  CommonActions,
  useFocusEffect,
  useNavigation,
  useRoute,
  type NavigationProp,
  type RouteProp,
} from '@react-navigation/native';
import { useCallback } from 'react';
import type { ExpressTabParams } from '@/navigation/params';
import { onBackKey } from '@/platform/backKey';

const TABS = ['ExpressHomeScreen', 'Category', 'OrderHistoryIndex'] as const;

/** Goes back from the express cart or orders to the previous tab, or else to the screen below. */
export function useExpressGoBack() {
  const navigation = useNavigation<NavigationProp<ExpressTabParams>>();
  const { params } = useRoute<RouteProp<ExpressTabParams, 'Cart' | 'OrderHistoryIndex'>>();
  const tab = TABS[params?.lastIndex ?? -1];
  const leave = useCallback(() => {
    if (tab) navigation.dispatch(CommonActions.navigate(tab));
    else navigation.goBack();
  }, [navigation, tab]);
  useFocusEffect(
    useCallback(() => {
      if (!tab) return undefined;
      return onBackKey((isEscape) => {
        if (!isEscape) setTimeout(leave);
        return !isEscape;
      });
    }, [leave, tab]),
  );
  return leave;
}
