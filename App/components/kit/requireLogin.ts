import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';

/**
 * Runs an action that is only for members. Guests log in first, and return to the same screen. `login` adds parameters
 * for the login screen.
 *
 * To reload data, the action changes a state, such as the `refreshKey` of `useAnswer`. A `refresh` from before the login
 * would remove the member's data, and the page would stay empty.
 */
export function requireLogin(action: () => void, login?: RouteParams['Login']) {
  if (AppStore.getState().base.isLogin) return action();
  const name = currentRoute()?.name;
  NavigationService.navigate('Login', {
    name,
    page: name,
    ...login,
    onSuccess() {
      NavigationService.goBack();
      action();
    },
  });
}
