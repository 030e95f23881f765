import { Toast } from '@/components/toast/Toast';
import { I18n, type TextKey } from '@/i18n';

let latest: unknown;

/** Toasts about the cart go when the shopper leaves its page. */
export const hideCartToast = () => Toast.hide(latest);

/** Confirms a change. Changes that finish together get one message. */
export function showCartToast(text: TextKey) {
  hideCartToast();
  const options = { duration: 3000, position: Toast.positions.CENTER };
  latest = Toast.show(I18n.t(text), options, undefined, undefined, undefined, undefined, undefined, true);
}
