import type { ApiError } from '@/services/http/options';
import { redact } from '@/utils/redact';
import { FAEventLogger } from './FAEventLogger';

/** Sends an error event for a failed request, or for a link or app that could not be opened. */
export function logError(error: unknown) {
  const { message = '', errorCode, code } = (error ?? {}) as Partial<ApiError>;
  // The message can contain the link. Links to payments contain their token, and those to files their name.
  const text = String(redact(message)).replace(/(:\/\/[^\s/?#'"]*)[^\s'"]*/g, '$1');
  FAEventLogger.sendErrorMessageEventLog({ message: text, error_code: errorCode ?? code });
}
