import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ApiError } from '@/services/http/options';

/** Tells that a server has not given what was asked for. */
export function reportFailure(error: unknown) {
  const { message, errorCode } = (error ?? {}) as Partial<ApiError>;
  FAEventLogger.sendErrorMessageEventLog({ message, error_code: errorCode });
}
