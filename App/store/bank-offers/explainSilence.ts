import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { isShopClosed } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';

/** For requests whose refusal is shown by the HTTP client: says that there was no answer. */
export function explainSilence(error: unknown) {
  const failure = error as ApiError;
  if (!failure.message && !isShopClosed(failure)) alertError({ content: I18n.t('generalErrorMessage') });
}
