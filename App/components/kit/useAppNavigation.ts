import { StackActions, useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useMemo } from 'react';
import type { RouteName, RouteParams } from '@/navigation/params';

/**
 * The screen's own navigation. A card opens its page with `singlePush`, so that a double tap opens it once. After an answer
 * a screen goes with `leave` or `replace`: `goBack` would take away another one that has come to lie over it meanwhile.
 */
export function useAppNavigation() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  return useMemo(
    () =>
      Object.assign({}, navigation, {
        singlePush: <Name extends RouteName>(name: Name, params?: RouteParams[Name]) => {
          if (navigation.isFocused()) navigation.dispatch(StackActions.push(name, params));
        },
        leave: () => navigation.dispatch(({ key }) => ({ ...StackActions.pop(), target: key })),
        replace: <Name extends RouteName>(name: Name, params?: RouteParams[Name]) =>
          navigation.dispatch(({ key }) => ({ ...StackActions.replace(name, params), target: key })),
      }),
    [navigation],
  );
}
