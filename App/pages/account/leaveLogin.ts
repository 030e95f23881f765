import { StackActions } from '@react-navigation/core';
import { tabs } from '@/components/shell/tabs';
import { loginSuccess2Page } from '@/navigation/AppRouterIntercepts';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';

/** Takes the member on to what they had wanted to see as a guest. */
export function leaveLogin({ name = '', params, onSuccess }: RouteParams['Login'] = {}) {
  if (onSuccess) {
    onSuccess();
    return;
  }
  const { navigationRef } = NavigationService;
  const screens: readonly string[] = navigationRef.getRootState()?.routeNames ?? [];
  const wanted = screens.includes(name) || name in tabs ? { name, params } : loginSuccess2Page;
  navigationRef.dispatch(
    screens.includes(wanted.name)
      ? // Without params the screen is shown as it was left.
        StackActions.popTo(wanted.name, wanted.params, { merge: !wanted.params })
      : StackActions.popTo('Tab', { screen: wanted.name, params: wanted.params }),
  );
}
