import { alertError } from '@/components/popup/alerts';
import { Toast } from '@/components/toast/Toast';
import { currentRoute } from '@/navigation/NavigationService';
import type { ApiRequest } from './options';

/**
 * Shows what a call failed with, in the way that its caller asked for, if any. A failed page load is of no
 * interest to a shopper who has left it.
 */
export function responseErrorHandler({ errorAction, method, screen }: ApiRequest, message: string) {
  if (!message || (method === 'get' && screen !== currentRoute()?.key)) return;
  if (errorAction === 'toast') Toast.show(message, { duration: 4000, position: Toast.positions.CENTER });
  if (errorAction === 'alert') alertError({ content: message });
}
