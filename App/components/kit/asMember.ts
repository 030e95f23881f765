import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';

/** Does what was tapped. A guest logs in first, and returns to the same place; `login` has the details. */
export function asMember(act: () => void, login?: RouteParams['Login']) {
  if (AppStore.getState().base.isLogin) return act();
  const name = currentRoute()?.name;
  NavigationService.navigate('Login', {
    name,
    page: name,
    ...login,
    onSuccess() {
      NavigationService.goBack();
      act();
    },
  });
}
