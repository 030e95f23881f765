import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { isShopClosed } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';

/** Shows a message if there was no answer. For requests whose refusals are shown by the HTTP client. */
export function alertIfUnanswered(error: unknown) {
  const failure = error as ApiError;
  if (!failure.message && !isShopClosed(failure)) alertError({ content: I18n.t('generalErrorMessage') });
}
