import { Toast } from '@/components/toast/Toast';
import { I18n, type TextKey } from '@/i18n';

let latest: unknown;

/** Toasts about the cart disappear when the shopper leaves its page. */
export const hideCartToast = () => Toast.hide(latest);

/** Confirms a change. It replaces the previous toast, so changes that finish together show only one. */
export function showCartToast(text: TextKey) {
  hideCartToast();
  const options = { duration: 3000, position: Toast.positions.CENTER };
  latest = Toast.show(I18n.t(text), options, undefined, undefined, undefined, undefined, undefined, true);
}
