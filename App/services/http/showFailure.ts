import { alertError } from '@/components/popup/alerts';
import { Toast } from '@/components/toast/Toast';
import type { CallOptions } from './options';

/** Shows what a call failed with, in the way that its caller asked for, if any. */
export function responseErrorHandler({ errorAction }: CallOptions, message: string) {
  if (!message) return;
  if (errorAction === 'toast') Toast.show(message, { duration: 4000, position: Toast.positions.CENTER });
  if (errorAction === 'alert') alertError({ content: message });
}
