import { StackActions, useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useMemo } from 'react';
import type { RouteName, RouteParams } from '@/navigation/params';

/**
 * The screen's own navigation. Open a page from a card with `singlePush`, so that a double tap opens it once. After
 * waiting for an answer, close the screen with `leave` or `replace`: `goBack` would close another one that has been
 * opened on top of it meanwhile.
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
