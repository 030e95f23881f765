import type { ApiError } from '@/services/http/options';
import { redact } from '@/utils/redact';
import { FAEventLogger } from './FAEventLogger';

/** Sends an error event for a failed request, or for a link or app that could not be opened. */
export function logError(error: unknown) {
  const { message = '', errorCode, code } = (error ?? {}) as Partial<ApiError>;
  // The message can contain the link. Links to payments contain their token, and those to files their name. Only the
  // host of a website is safe to keep: other links have no host, and can begin with the token.
  const text = String(redact(message)).replace(/(https?:\/\/[^\s/?#'"]*|:\/\/)\S*/g, '$1');
  FAEventLogger.sendErrorMessageEventLog({ message: text, error_code: errorCode ?? code });
}
