import { StackActions, useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useMemo } from 'react';
import type { RouteName, RouteParams } from '@/navigation/params';

/** The screen's own navigation. A card opens its page with `singlePush`, so that a double tap opens it once. */
export function useAppNavigation() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  return useMemo(
    () =>
      Object.assign(
        {
          singlePush: <Name extends RouteName>(name: Name, params?: RouteParams[Name]) => {
            if (navigation.isFocused()) navigation.dispatch(StackActions.push(name, params));
          },
        },
        navigation,
      ),
    [navigation],
  );
}
