import { alertError } from '@/components/popup/alerts';
import { Toast } from '@/components/toast/Toast';
import { currentRoute } from '@/navigation/NavigationService';
import type { ApiRequest } from './options';

/**
 * Shows the error in the way that the caller requested, if any. Failed GET requests are ignored if the shopper has left
 * the screen.
 */
export function responseErrorHandler({ errorAction, method, screen }: ApiRequest, message: string) {
  if (!message || (method === 'get' && screen !== currentRoute()?.key)) return;
  if (errorAction === 'toast') Toast.show(message, { duration: 4000, position: Toast.positions.CENTER });
  if (errorAction === 'alert') alertError({ content: message });
}
