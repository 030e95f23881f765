import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { findHybrisErrorMessage } from '@/services/http/errorMessages';
import type { ApiError } from '@/services/http/options';

/** Shows why the server has refused a request, or a general message if it has not answered. */
export function alertFailure(failure: unknown) {
  const { msgCode = '', message } = (failure as Partial<ApiError> | undefined)?.data?.errors?.[0] ?? {};
  const knownMessage = MessageCatalog.getMessage(msgCode) || findHybrisErrorMessage(msgCode);
  alertError({ content: knownMessage || message || I18n.t('generalErrorMessage'), error_code: msgCode || undefined });
}
