import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ApiError } from '@/services/http/options';

/** Logs a failed request. */
export function logRequestError(error: unknown) {
  const { message, errorCode } = (error ?? {}) as Partial<ApiError>;
  FAEventLogger.sendErrorMessageEventLog({ message, error_code: errorCode });
}
