import { NavigationService } from '@/navigation/NavigationService';
import AppStore from '@/store/AppStore';
import { closeOpenRow } from '@/components/kit/SwipeRow';

/** Only members have lists, so a guest logs in first. */
export function asMember(act: () => void) {
  if (AppStore.getState().base.isLogin) return act();
  closeOpenRow();
  NavigationService.push('Login', { name: 'Cart' });
}
