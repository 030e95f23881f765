import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';

/** Says why a request failed, or only that it did when no server has given a reason. */
export function showFailure(failure: unknown) {
  const { message } = (failure ?? {}) as { message?: string };
  Toast.show(message || I18n.t('generalErrorMessage'), { duration: 5000, position: Toast.positions.CENTER });
}
